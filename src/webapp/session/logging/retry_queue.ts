import { delay } from '../../../library/delay';

/**
 * Runs the calls of a function one after the other, with a pause between them. A call that fails is
 * tried again with exponential backoff, and holds back those behind it until it is given up.
 */
export function retryQueue<Arguments extends unknown[], Result>(
  run: (...args: Arguments) => Result | Promise<Result>,
  pauseMs: number,
  maxAttempts = 0,
): (...args: Arguments) => Promise<Result> {
  let turn: Promise<unknown> = Promise.resolve();

  async function runWithRetries(args: Arguments): Promise<Result> {
    for (let attempt = 1; ; attempt++) {
      try {
        return await run(...args);
      } catch (error) {
        if (attempt >= maxAttempts) throw error;
        await delay(pauseMs * 2 ** attempt);
      }
    }
  }

  const pause = () => delay(pauseMs);

  return (...args) => {
    const result = turn.then(() => runWithRetries(args));
    turn = result.then(pause, pause);
    return result;
  };
}
