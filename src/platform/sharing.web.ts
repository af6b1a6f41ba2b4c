import type { Sharing } from './sharing.types';

/** Text is shared where the browser has a share sheet; a file is downloaded. */
export const sharing: Sharing = {
  async shareText(title, text) {
    try {
      await navigator.share({ title, text });
    } catch (error) {
      if (!(error instanceof DOMException && error.name === 'AbortError')) throw error;
    }
  },

  canShareFiles: async () => true,

  async shareTextFile(_title, download, text) {
    const href = URL.createObjectURL(new Blob([text], { type: 'text/plain' }));
    Object.assign(document.createElement('a'), { href, download }).click();
    URL.revokeObjectURL(href);
  },
};
