/** Returns the promise's value, or undefined if it takes longer. The promise isn't cancelled. */
export async function waitAtMost<T>(
  answer: Promise<T>,
  milliseconds: number,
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

/** Like `waitAtMost`, but also returns undefined if the promise rejects. */
export const answerWithin = <T>(answer: Promise<T>, milliseconds: number): Promise<T | undefined> =>
  waitAtMost(
    answer.catch(() => undefined),
    milliseconds,
  );
