import { useEffect, useState } from 'react';
import type { ToolOptions } from '../creative_tool/tool_answers';
import type { Holder } from '../holders';
import type { Phone } from '../host';
import type { PhoneShell } from '../install';
import { PickerSheet } from '../pickers/picker_sheet';
import { treatMouseAsFinger } from './mouse_as_finger';
import { PhoneNetwork } from './network';
import { PhoneDialog, usePerson } from './person';

interface PhoneScreenProps {
  /** The page's address, without the first "/". */
  program: string;
  title: string;
  holder: Holder;
  isOnline: boolean;
  tool?: ToolOptions;
  onStart(phone: Phone, page: Window): void;
}

/** A program as the phone shows it, and what the native app asks meanwhile: both go when another one is opened. */
export function PhoneScreen({ program, title, holder, isOnline, tool, onStart }: PhoneScreenProps) {
  const { person, question, picking } = usePerson();
  const [network] = useState(() => new PhoneNetwork());
  useEffect(() => network.setOnline(isOnline), [network, isOnline]);
  const phoneShell: PhoneShell = {
    person,
    options: { holder, tool },
    connect(phone, page) {
      network.carry(page);
      if (program.startsWith('one_up.html')) treatMouseAsFinger(page);
      onStart(phone, page);
    },
  };
  return (
    <>
      <iframe
        ref={(frame) => void (frame && Object.assign(frame, { phoneShell }))}
        title={title}
        src={`/${program}`}
        allow="camera; microphone; fullscreen; autoplay; clipboard-read; clipboard-write"
      />
      {picking && <PickerSheet {...picking} />}
      <PhoneDialog question={question} />
    </>
  );
}
