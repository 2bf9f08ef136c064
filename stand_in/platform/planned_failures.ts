export interface PlannedFailure {
  /** The path of the calls that fail or of a folder of them, or the name of a GraphQL operation. */
  of: string;
  /** How many of the next calls fail: one unless told otherwise. */
  times?: number;
  /** The call is carried out all the same, and only its answer is late or lost. */
  isCarriedOut?: boolean;
  /** Waits for this first: a journey so chooses what comes before what. */
  until?: Promise<unknown>;
  /** Waits this long first. Without anything else the answer is only late. */
  waitMs?: number;
  /** Answers with a plain HTTP status, … */
  status?: number;
  /** … or with the platform's own error of this code, … */
  errorCode?: number;
  /** … or with this text in place of the JSON of a good answer. */
  body?: string;
}

export class PlannedFailures {
  #planned: (PlannedFailure & { times: number })[] = [];

  add(failure: PlannedFailure): void {
    this.#planned.push({ times: 1, ...failure });
  }

  /** The failure that this call has to suffer, which is thereby used up once. */
  takeFor(path: string, operationName?: string): PlannedFailure | undefined {
    const failure = this.#planned.find(
      ({ of }) => of === path || of === operationName || path.startsWith(`${of}/`),
    );
    if (failure) failure.times -= 1;
    this.#planned = this.#planned.filter(({ times }) => times > 0);
    return failure;
  }
}
