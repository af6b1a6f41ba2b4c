/** Returns the promise's value, or undefined if it takes longer. The promise isn't cancelled. */
export async function waitAtMost<T>(
  milliseconds: number,
  answer: Promise<T>,
): Promise<T | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeOut = new Promise<undefined>((resolve) => {
    timer = setTimeout(resolve, milliseconds, undefined);
  });
  try {
    return await Promise.race([answer, timeOut]);
  } finally {
    clearTimeout(timer);
  }
}

/**
 * Returns the promise's value, or undefined if it rejects or takes longer. The promise isn't
 * cancelled, so a caller can still await it afterwards.
 */
export const answerWithin = <T>(answer: Promise<T>, milliseconds: number): Promise<T | undefined> =>
  waitAtMost(
    milliseconds,
    answer.catch(() => undefined),
  );
