/**
 * Informational lines help while the app is developed; a shipped build writes errors only, and so
 * does the log that a visitor can send to support.
 */
export function silenceConsole(isDevelopment = __DEV__): void {
  if (isDevelopment) return;
  for (const channel of ['log', 'warn', 'debug', 'info'] as const) console[channel] = () => {};
}
