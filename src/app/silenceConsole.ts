/**
 * Turns all but errors off in a release. The log that a visitor can send to support then holds
 * errors only, too.
 */
export function silenceConsole(isDevelopment = __DEV__): void {
  if (isDevelopment) return;
  for (const channel of ['log', 'warn', 'debug', 'info'] as const) console[channel] = () => {};
}
