import type { ReactNode } from 'react';
import { mount } from './mount';

interface HookUserProps<Value> {
  useValue(): Value;
  onDraw(value: Value): void;
}

function HookUser<Value>({ useValue, onDraw }: HookUserProps<Value>) {
  onDraw(useValue());
  return null;
}

/** Uses a hook in a component and returns its latest result. */
export function mountHook<Value>(
  useValue: () => Value,
  around: (user: ReactNode) => ReactNode = (user) => user,
) {
  const values: Value[] = [];
  const draw = () =>
    around(<HookUser useValue={useValue} onDraw={(value) => values.push(value)} />);
  const { update, unmount } = mount(draw());
  return {
    latest: () => values.at(-1) as Value,
    redraw: () => update(draw()),
    unmount,
  };
}
