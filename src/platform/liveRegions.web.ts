/** By its role, because `aria-live` isn't announced on an element that appears with its words. */
export const ALERT = { role: 'alert' } as const;
export const STATUS = { 'aria-live': 'polite' } as const;
