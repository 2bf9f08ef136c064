import { type ChangeEvent, type FocusEvent, type FormEvent, useState } from 'react';
import { useTracking } from '../../services/analytics/tracking';

type Values<Name extends string> = Record<Name, string>;

export type Rules<Name extends string> = Record<
  Name,
  (value: string, values: Values<Name>) => boolean
>;

/**
 * The values of a form. Whether it can be sent is worked out at each change, so that Enter works in
 * the last field; a field is only marked as wrong once it has been left, and an empty one only for
 * another field of the form.
 */
export function useForm<Name extends string>(rules: Rules<Name>, initial?: Partial<Values<Name>>) {
  const names = Object.keys(rules) as Name[];
  const { instrument } = useTracking();
  const [values, setValues] = useState(
    () => Object.fromEntries(names.map((name) => [name, initial?.[name] ?? ''])) as Values<Name>,
  );
  const [marked, setMarked] = useState<Partial<Record<Name, boolean>>>({});
  const isRight = (name: Name) => rules[name](values[name], values);
  const isValid = names.every(isRight);

  return {
    isValid,
    /** The props of a text field. */
    field: (name: Name) => ({
      id: name,
      name,
      value: values[name],
      error: Boolean(marked[name]) && !isRight(name),
      onChange: ({ target: { value } }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
        setValues((before) => ({ ...before, [name]: value })),
      onBlur: ({ target, relatedTarget }: FocusEvent<HTMLInputElement | HTMLTextAreaElement>) => {
        if (values[name] || target.form?.contains(relatedTarget)) {
          setMarked((before) => ({ ...before, [name]: !isRight(name) }));
        }
      },
    }),
    /** The props of the form. */
    submitting: (eventName: string, send: (values: Values<Name>) => unknown) => ({
      noValidate: true,
      onSubmit: instrument(eventName, async (event: FormEvent) => {
        event.preventDefault();
        try {
          if (isValid) await send(values);
        } catch (refusal) {
          // The session takes no sign-in while somebody is signed in, or while another one runs.
          console.error(refusal);
        }
      }),
    }),
  };
}
