import { useLayoutEffect } from 'react';
import type { Phone } from './host';
import { PhoneDialog, usePerson } from './person';

/** A program as the phone shows it, and what the native app asks meanwhile: both go when another one is opened. */
export function PhoneScreen({
  program,
  connect,
}: {
  program: string;
  connect(phone: Phone): void;
}) {
  const { person, question } = usePerson();
  // In place before the page inside looks for it.
  useLayoutEffect(() => {
    window.phoneShell = { person, connect };
  }, [person, connect]);
  return (
    <>
      <iframe
        title="Screen"
        src={`/${program}`}
        allow="camera; microphone; fullscreen; autoplay; clipboard-read; clipboard-write"
      />
      <PhoneDialog question={question} />
    </>
  );
}
