/**
 * A line of values with a cursor on the current one. Each operation gives a new stack and leaves
 * the old one usable. They share one sequence: moving the cursor copies nothing, and so does a
 * push at the end, until the sequence holds twice the maximum and is cut to its newest values.
 */
export class HistoryStack<T> {
  private constructor(
    private readonly _array: T[],
    private readonly _cursor: number,
    private readonly _maxSize?: number,
    /** The lowest cursor from which a step back is still allowed. */
    private readonly _maxStart?: number,
  ) {}

  static fromElement<T>(element: T, maxSize?: number): HistoryStack<T> {
    return HistoryStack.fromArray([element], maxSize);
  }

  /** The last value is the current one. */
  static fromArray<T>(array: readonly T[], maxSize?: number): HistoryStack<T> {
    return new HistoryStack([...array], array.length - 1, maxSize);
  }

  current(): T | undefined {
    return this._array[this._cursor];
  }

  /** Makes a value the current one. Values ahead of the cursor are dropped. */
  push(element: T): HistoryStack<T> {
    const next = this._cursor + 1;
    const max = this._maxSize;
    if (next < this._array.length) {
      const kept = this._array.slice(0, next);
      return new HistoryStack([...kept, element], next, max, this._maxStart);
    }
    if (max && next === 2 * max) {
      return new HistoryStack([...this._array.slice(max), element], max, max, 0);
    }
    this._array.push(element);
    const maxStart = max && next >= max ? next - max + 1 : this._maxStart;
    return new HistoryStack(this._array, next, max, maxStart);
  }

  canGoForward(): boolean {
    return this._cursor < this._array.length - 1;
  }

  canGoBackward(): boolean {
    return this._cursor > 0 && (!this._maxSize || this._cursor >= (this._maxStart ?? 0));
  }

  forward(): HistoryStack<T> {
    return this.withCursor(Math.min(this._cursor + 1, this._array.length - 1));
  }

  /** Steps back whatever the maximum allows: ask `canGoBackward` first. */
  backward(): HistoryStack<T> {
    return this.withCursor(this.isEmpty() ? -1 : Math.max(this._cursor - 1, 0));
  }

  isEmpty(): boolean {
    return this._array.length === 0;
  }

  /** The value that a step back reaches. */
  peekNext(): T | null {
    return this._array[this._cursor - 1] ?? null;
  }

  /** Counts the values ahead of the cursor too. */
  length(): number {
    return this._array.length;
  }

  /** Whatever a step back or forward could reach, and perhaps some older values. */
  values(): readonly T[] {
    return this._array;
  }

  private withCursor(cursor: number): HistoryStack<T> {
    return new HistoryStack(this._array, cursor, this._maxSize, this._maxStart);
  }
}
