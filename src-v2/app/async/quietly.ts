/** Runs a step whose failure must not stop what follows. The failure is told to the console under `label`. */
export async function quietly<T>(label: string, step: () => Promise<T> | T): Promise<T | undefined> {
  try {
    return await step();
  } catch (error) {
    console.warn(label, error);
    return undefined;
  }
}
