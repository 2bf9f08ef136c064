import { useMemo, useState } from 'react';
import type { Person } from '../answers';

interface Question {
  title: string;
  message: string;
  canRefuse: boolean;
  answer(isConfirmed: boolean): void;
}

/** Lets whoever sits in front of the phone answer what the native app would ask them. */
export function usePerson() {
  const [question, setQuestion] = useState<Question>();
  const person = useMemo<Person>(() => {
    const ask = (title: string, message: string, canRefuse: boolean) =>
      new Promise<boolean>((resolve) => {
        setQuestion({
          title,
          message,
          canRefuse,
          answer(isConfirmed) {
            setQuestion(undefined);
            resolve(isConfirmed);
          },
        });
      });
    return {
      confirms: (title, message) => ask(title, message, true),
      reads: (title, message) => ask(title, message, false).then(() => {}),
      picksFiles,
    };
  }, []);
  return { person, question };
}

export function PhoneDialog({ question }: { question?: Question }) {
  if (!question) return null;
  const { title, message, canRefuse, answer } = question;
  return (
    <div className="phone-dialog" role="alertdialog" aria-label={title}>
      <div>
        <h3>{title}</h3>
        <p>{message}</p>
        {canRefuse && (
          <button type="button" onClick={() => answer(false)}>
            Cancel
          </button>
        )}
        <button type="button" onClick={() => answer(true)}>
          OK
        </button>
      </div>
    </div>
  );
}

function picksFiles(kinds: string[]): Promise<File[]> {
  return new Promise((resolve) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = kinds.map((kind) => `${kind}/*`).join(',');
    input.onchange = () => resolve([...(input.files ?? [])]);
    input.oncancel = () => resolve([]);
    input.click();
  });
}
