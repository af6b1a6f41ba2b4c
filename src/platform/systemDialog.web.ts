import type { SystemDialog } from './systemDialog.types';

const text = (title: string, message = '') => [title, message].filter(Boolean).join('\n\n');

/** A browser's question has fixed buttons, so the words of ours are left out. */
export const systemDialog: SystemDialog = {
  tell: (title, message) => window.alert(text(title, message)),
  ask: async ({ title, message }) => window.confirm(text(title, message)),
};
