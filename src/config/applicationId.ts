/** Builds of these environments can stand on a phone side by side. */
const WITH_SUFFIX = ['ci', 'staging', 'perf'];

/** The Android application id that a build for an environment has. */
export function getExpectedBundleId(environment: string): string {
  if (environment === 'production') return 'com.veltrim.mobile.app';
  return `com.veltrim.mobile.app.${WITH_SUFFIX.includes(environment) ? environment : 'dev'}`;
}
