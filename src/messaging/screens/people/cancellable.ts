export interface Cancellable<Value> {
  /** Never settles once it is cancelled: whoever waits for it does not go on. */
  promise: Promise<Value>;
  cancel(): void;
}

export function makeCancellable<Value>(wrapped: Promise<Value>): Cancellable<Value> {
  let isCancelled = false;
  return {
    promise: new Promise((resolve, reject) => {
      wrapped.then(
        (value) => isCancelled || resolve(value),
        (error) => isCancelled || reject(error),
      );
    }),
    cancel() {
      isCancelled = true;
    },
  };
}
