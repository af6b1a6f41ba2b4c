/** Reports what is pasted into the page: so a machine without a camera scans. Returns the way out. */
export function watchPastedText(report: (text: string) => void): () => void {
  const listener = ({ clipboardData }: ClipboardEvent) => {
    if (clipboardData?.types.includes('text/plain')) report(clipboardData.getData('text/plain'));
  };
  document.addEventListener('paste', listener);
  return () => document.removeEventListener('paste', listener);
}
