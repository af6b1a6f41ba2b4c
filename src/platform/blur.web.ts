/**
 * A constant, since no Android version matters in a browser.
 */
export const canBlur: boolean = true;
