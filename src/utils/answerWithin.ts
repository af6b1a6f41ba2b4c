/**
 * What an answer brings, if it comes well and within the time; else undefined. The answer
 * itself goes on, and who needs it after all can still wait for it.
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
