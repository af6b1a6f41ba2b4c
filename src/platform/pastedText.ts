/** Only a browser scans codes by pasting their text: a phone has a camera. */
export const watchPastedText = (_report: (text: string) => void) => (): void => undefined;
