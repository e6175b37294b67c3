import { logger } from '../log/logger';

/** Runs operations one at a time, in the order in which they came. */
export class AsyncQueue {
  private currentPromise: Promise<unknown> = Promise.resolve();

  /** Resolves when the operation has finished, also when it failed. */
  async enqueue(operation: () => unknown): Promise<void> {
    this.currentPromise = this.currentPromise
      .then(operation)
      .catch(error => logger.error('[AsyncQueue] Error in queued operation:', error));
    await this.currentPromise;
  }
}
