/**
 * Returns the promise's value, or undefined if it rejects or takes longer. The promise isn't
 * cancelled, so a caller can still await it afterwards.
 */
export async function answerWithin<T>(
  answer: Promise<T>,
  milliseconds: number,
): Promise<T | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeOut = new Promise<undefined>((resolve) => {
    timer = setTimeout(resolve, milliseconds, undefined);
  });
  const first = await Promise.race([answer.catch(() => undefined), timeOut]);
  clearTimeout(timer);
  return first;
}
