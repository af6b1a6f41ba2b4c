/** A phone has a camera, and nothing is pasted into a scanner. */
export const watchPastedText = (_report: (text: string) => void) => (): void => undefined;
