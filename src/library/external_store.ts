import { useSyncExternalStore } from 'react';

type Listener<State> = (state: State, previous: State) => void;

/**
 * State that lives outside React, for event handlers and async work that have to read what the one
 * before them wrote, whether or not that was rendered yet.
 */
export class ExternalStore<State extends object> {
  private readonly listeners = new Set<Listener<State>>();

  constructor(private current: State) {}

  get state(): State {
    return this.current;
  }

  /** A change that changes nothing renders nothing. */
  setState(change: Partial<State>): void {
    const keys = Object.keys(change) as (keyof State)[];
    if (keys.some((key) => change[key] !== this.current[key])) this.publish(change);
  }

  /** Forces a render, for when something that the state refers to has changed in place. */
  invalidate(): void {
    this.publish({});
  }

  /** Listeners are called right after each change, before it is rendered. */
  readonly subscribe = (listener: Listener<State>): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  protected publish(change: Partial<State>): void {
    const previous = this.current;
    this.current = { ...previous, ...change };
    for (const listener of [...this.listeners]) listener(this.current, previous);
  }
}

export function useStoreState<State extends object>(store: ExternalStore<State>): State {
  return useSyncExternalStore(store.subscribe, () => store.state);
}
