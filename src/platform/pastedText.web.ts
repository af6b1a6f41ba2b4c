/**
 * Reports text that is pasted into the page, which is how a machine without a camera scans a code.
 * Returns the unsubscribe function.
 */
export function watchPastedText(report: (text: string) => void): () => void {
  const listener = ({ clipboardData }: ClipboardEvent) => {
    if (clipboardData?.types.includes('text/plain')) report(clipboardData.getData('text/plain'));
  };
  document.addEventListener('paste', listener);
  return () => document.removeEventListener('paste', listener);
}
