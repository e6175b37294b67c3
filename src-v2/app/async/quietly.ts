import { logger } from '../log/logger';

/** Runs a step whose failure must not stop what follows. The failure is logged under `label`. */
export async function quietly<T>(label: string, step: () => Promise<T> | T): Promise<T | undefined> {
  try {
    return await step();
  } catch (error) {
    logger.warn(label, error);
    return undefined;
  }
}
