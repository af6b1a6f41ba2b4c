/**
 * Builds the path of a request: path`/api/tickets/${guid}/qr-payload`. Ids come from links, push
 * messages and scanned codes; each becomes one encoded segment, so none can lead elsewhere.
 */
export function path(texts: TemplateStringsArray, ...values: (string | number)[]): string {
  return texts.reduce((built, text, index) => {
    const value = String(values[index - 1]);
    if (value === '' || value === '.' || value === '..') {
      throw new Error('A path segment is empty or leads elsewhere');
    }
    return built + encodeURIComponent(value) + text;
  });
}
