/*
 * Checks how the stack limits steps back, starts from nothing and shares values between branches.
 * Two tests work small cases by hand, and the last compares random pushes and undos with plain
 * lists. The first and the last lean on one helper that walks back as far as the stack allows.
 */
import { expect, test } from 'vitest';
import { seededRandom } from '../../../tests/seeded_random';
import { HistoryStack } from './history_stack';

function pushAll<T>(stack: HistoryStack<T>, values: T[]): HistoryStack<T> {
  return values.reduce((line, value) => line.push(value), stack);
}

/** The values that steps back reach, newest first. */
function reachable<T>(stack: HistoryStack<T>): T[] {
  const values: T[] = [];
  for (let line = stack; line.canGoBackward(); ) {
    const expected = line.peekNext();
    line = line.backward();
    expect(line.current()).toBe(expected);
    values.push(expected as T);
  }
  return values;
}

test('the maximum bounds the steps back, and a long line is cut', () => {
  const toD = pushAll(HistoryStack.fromElement('A', 3), ['B', 'C', 'D']);
  expect(reachable(toD)).toEqual(['C', 'B', 'A']);
  // Two steps back put the cursor on B, so X follows a copy of A and B. `toD` keeps its own values
  // and is pushed to again below.
  expect(reachable(toD.backward().backward().push('X'))).toEqual(['B', 'A']);

  const toF = pushAll(toD, ['E', 'F']);
  expect(toF.length()).toBe(6);
  // G would get index 6, twice the maximum, so D, E and F are copied out and G follows them.
  const toG = toF.push('G');
  expect(toG.length()).toBe(4);
  expect(reachable(toG)).toEqual(['F', 'E', 'D']);

  // After undo and a new value fewer steps remain; the next value brings older ones back in reach.
  const branch = toF.backward().backward().backward().push('X');
  // X has index 3 and the limit set by F is still 3: one step. Y has index 4, which lowers the
  // limit to 2.
  expect(reachable(branch)).toEqual(['C']);
  expect(reachable(branch.push('Y'))).toEqual(['X', 'C', 'B']);

  expect(reachable(pushAll(HistoryStack.fromElement(0), [1, 2, 3, 4, 5, 6, 7]))).toHaveLength(7);
});

test('a line that starts empty takes its first value', () => {
  const empty = HistoryStack.fromArray<string>([], 3);
  expect(empty.forward().backward().current()).toBeUndefined();
  expect(empty.canGoForward() || empty.canGoBackward()).toBe(false);
  // The cursor of an empty stack stays at -1, so that A lands under it at index 0.
  const stack = empty.backward().push('A');
  expect(stack.current()).toBe('A');
  expect(stack.length()).toBe(1);
});

test('every stack keeps its own past while others that share its values go on', () => {
  const random = seededRandom(7);
  const lines = [{ stack: HistoryStack.fromElement(0, 4), past: [0] }];
  for (let value = 1; value <= 3000; value++) {
    // One draw in ten picks from all stacks, so older ones branch off too.
    const index = random() < 0.9 ? lines.length - 1 : Math.floor(random() * lines.length);
    const { stack, past } = lines[index] as (typeof lines)[number];
    if (random() < 0.6) {
      lines.push({ stack: stack.push(value), past: [...past, value] });
    } else if (stack.canGoBackward()) {
      lines.push({ stack: stack.backward(), past: past.slice(0, -1) });
    }
  }
  for (const { stack, past } of lines) {
    const back = reachable(stack);
    // `past` is not cut at the maximum, so only its tail counts: after 2 steps back, its last 3
    // values.
    expect([stack.current(), ...back]).toEqual(past.slice(-1 - back.length).reverse());
    let line = stack;
    for (const _ of back) line = line.backward();
    for (const _ of back) line = line.forward();
    expect(line.current()).toBe(stack.current());
  }
});
