/*
 * Turns requests to a person into promises that the user interface settles. Calling a method of
 * the person stores a question, a picking or a tool use as state, together with a callback. The
 * component that draws that state calls the callback, which clears the state and resolves the
 * promise with the answer.
 */
import { useMemo, useState } from 'react';
import type { CanvasItem } from '../../../src/creative_tools/screen/canvas_item';
import type { Person } from '../answers';
import type { Picking } from '../pickers/picker_sheet';

interface Question {
  title: string;
  message: string;
  canRefuse: boolean;
  answer(isConfirmed: boolean): void;
}

interface ToolUse {
  edited?: CanvasItem;
  /**
   * Closing without a post resolves the request with undefined.
   */
  close(post?: CanvasItem): void;
}

/** Lets whoever sits in front of the phone answer what the native app would ask them. */
export function usePerson() {
  const [question, setQuestion] = useState<Question>();
  const [picking, setPicking] = useState<Picking>();
  const [toolUse, setToolUse] = useState<ToolUse>();
  // The person stays the same object across renders, so it can be handed on once and used later.
  // That works because its methods touch only state setters, which React keeps stable.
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
      // A message to read has no Cancel button, so the answer carries nothing and is dropped.
      reads: (title, message) => ask(title, message, false).then(() => {}),
      picksFiles: (request) =>
        new Promise((resolve) => {
          setPicking({
            ...request,
            answer(files) {
              setPicking(undefined);
              resolve(files);
            },
          });
        }),
      usesTool: (edited) =>
        new Promise((resolve) => {
          setToolUse({
            edited,
            close(post) {
              setToolUse(undefined);
              resolve(post);
            },
          });
        }),
    };
  }, []);
  return { person, question, picking, toolUse };
}

export function PhoneDialog({ question }: { question?: Question }) {
  // Without a question nothing is drawn, so the dialog can stay mounted beside the screen.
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
