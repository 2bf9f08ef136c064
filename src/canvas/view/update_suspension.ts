/**
 * While anybody holds the suspension, events of the canvas don't count as the user's changes: they
 * are neither handled nor reported. Each holder ends its own hold, so that none ends it for
 * another.
 */
export class UpdateSuspension {
  private readonly holds = new Set<object>();

  get isSuspended(): boolean {
    return this.holds.size > 0;
  }

  /** Returns the function that ends the hold. */
  hold(): () => void {
    const hold = {};
    this.holds.add(hold);
    return () => {
      this.holds.delete(hold);
    };
  }

  /** For what is done in one go. */
  during<Result>(act: () => Result): Result {
    const end = this.hold();
    try {
      return act();
    } finally {
      end();
    }
  }
}
