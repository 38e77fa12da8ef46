/**
 * For a state that is written whole at each change. Gives the function to call after a change: writes never overlap, and
 * one that still waits covers all changes until it begins. A failure is left to the next write.
 */
export function createLatestWrite(write: () => Promise<void>): () => Promise<void> {
  let last = Promise.resolve();
  let waiting: Promise<void> | undefined;

  async function run(): Promise<void> {
    waiting = undefined;
    await write().catch(() => {});
  }

  return () => {
    if (waiting === undefined) {
      last = last.then(run);
      waiting = last;
    }
    return waiting;
  };
}
