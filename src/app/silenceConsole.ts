/** In a release, only errors are logged, also in the log that a build for staff shows. */
export function silenceConsole(isDevelopment = __DEV__): void {
  if (isDevelopment) return;
  for (const channel of ['log', 'warn', 'debug', 'info'] as const) console[channel] = () => {};
}
