/**
 * These environments have application ids of their own, so their builds can be installed side by
 * side.
 */
const WITH_SUFFIX = ['ci', 'staging', 'perf'];

export const ENVIRONMENTS = ['sandbox', ...WITH_SUFFIX, 'production'];

/** The Android application id of the builds for an environment. */
export function getExpectedBundleId(environment: string): string {
  if (environment === 'production') return 'com.veltrim.mobile.app';
  return `com.veltrim.mobile.app.${WITH_SUFFIX.includes(environment) ? environment : 'dev'}`;
}
