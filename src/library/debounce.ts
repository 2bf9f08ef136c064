export interface Debounced {
  /** Restarts the wait. */
  (): void;
  cancel(): void;
  /** Runs a step that is waiting now. */
  flush(): void;
}

/** Runs a step once it has not been asked for during `delay` milliseconds. */
export function debounce(step: () => void, delay: number): Debounced {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const cancel = () => {
    clearTimeout(timer);
    timer = undefined;
  };
  const run = () => {
    cancel();
    step();
  };
  const trigger = () => {
    cancel();
    timer = setTimeout(run, delay);
  };
  const flush = () => {
    if (timer !== undefined) run();
  };
  return Object.assign(trigger, { cancel, flush });
}
