import { useEffect, useRef, useState } from 'react';
import type { ToolOptions } from '../creative_tool/tool_answers';
import type { Holder } from '../holders';
import type { Phone } from '../host';
import type { PhoneShell } from '../install';
import { PickerSheet } from '../pickers/picker_sheet';
import { treatMouseAsFinger } from './mouse_as_finger';
import { PhoneNetwork } from './network';
import { PhoneDialog, usePerson } from './person';
import { TOOL, VIEWER } from './programs';

export interface ShownPage {
  program: string;
  phone: Phone;
}

interface PhoneScreenProps {
  /** The page's address, without the first "/". */
  program: string;
  title: string;
  holder: Holder;
  isOnline: boolean;
  tool?: ToolOptions;
  /** Gets each page's window before the page's own scripts run. */
  prepare?(page: Window): void;
  /** A page has started, or is in front again. */
  onShow?(page: ShownPage): void;
}

/**
 * A program as the phone shows it, and what the native app puts over it meanwhile: a question, a
 * picker or the creative tool. All go when another program is opened.
 */
export function PhoneScreen(props: PhoneScreenProps) {
  const { program, title, holder, isOnline, tool, prepare, onShow } = props;
  const { person, question, picking, toolUse } = usePerson();
  const [network] = useState(() => new PhoneNetwork());
  const shown = useRef<ShownPage>(null);
  useEffect(() => network.setOnline(isOnline), [network, isOnline]);
  const phoneShell: PhoneShell = {
    person,
    options: { holder, tool },
    connect(phone, page) {
      network.carry(page);
      prepare?.(page);
      if (program.startsWith(VIEWER)) treatMouseAsFinger(page);
      shown.current = { program, phone };
      onShow?.(shown.current);
    },
  };
  return (
    <>
      <iframe
        ref={(frame) => void (frame && Object.assign(frame, { phoneShell }))}
        title={title}
        src={`/${program}`}
        allow="camera; microphone; fullscreen; autoplay; clipboard-read; clipboard-write"
        inert={Boolean(toolUse)}
      />
      {toolUse && (
        <div className="screen-above">
          <PhoneScreen
            {...props}
            program={TOOL}
            title={`${title}: attachment`}
            tool={{
              workName: `attachment/${holder}/${toolUse.edited?.item_id ?? 'new'}`,
              data: { item: toolUse.edited, showSaveAsDraft: false },
              onClose(post) {
                toolUse.close(post);
                if (shown.current) onShow?.(shown.current);
              },
            }}
          />
        </div>
      )}
      {picking && <PickerSheet {...picking} />}
      <PhoneDialog question={question} />
    </>
  );
}
