/*
 * A press on the visible button is passed on as a click to a hidden file input, and the input's
 * change event hands the first chosen file to the caller.
 */
import { useRef } from 'react';
import { CoreButton, type CoreButtonProps } from '../../../web_kit/controls/core_button';

type FileInputButtonProps = Omit<CoreButtonProps, 'onClick'> & {
  /** File types and extensions. */
  acceptFormats: string[];
  onSelectFile(file: File): void;
};

/** An MUI button that opens the browser's file chooser. */
export function FileInputButton({ acceptFormats, onSelectFile, ...props }: FileInputButtonProps) {
  const input = useRef<HTMLInputElement>(null);
  return (
    <>
      <input
        ref={input}
        hidden
        type="file"
        accept={acceptFormats.join(',')}
        onChange={({ target }) => {
          // The list can be empty, and then nothing is reported.
          const file = target.files?.[0];
          if (file) onSelectFile(file);
        }}
      />
      <CoreButton {...props} onClick={() => input.current?.click()} />
    </>
  );
}
