/*
 * Checks that changes given to the setter build on each other and leave other fields alone.
 */
import { expect, it } from 'vitest';
import { mount } from '../../tests/mount';
import { useSetState } from './use_set_state';

function Counter() {
  const [{ count, name }, setState] = useSetState({ count: 0, name: 'clicks' });
  const addOne = () => setState((current) => ({ count: current.count + 1 }));
  return (
    <button
      type="button"
      onClick={() => {
        // Both calls run before the next render. Counting from the rendered `count` would end at
        // 1; the function form reaches 2.
        addOne();
        addOne();
      }}
    >{`${count} ${name}`}</button>
  );
}

it('lays each change over the latest record', async () => {
  const { host, unmount } = mount(<Counter />);
  host.querySelector('button')?.click();
  await expect.poll(() => host.textContent).toBe('2 clicks');
  unmount();
});
