import type { SystemDialog } from './systemDialog.types';

const text = (title: string, message = '') => [title, message].filter(Boolean).join('\n\n');

/** The buttons of `confirm()` can't be labelled, so ours are left out. */
export const systemDialog: SystemDialog = {
  tell: (title, message) => window.alert(text(title, message)),
  ask: async ({ title, message }) => window.confirm(text(title, message)),
};
