import type { Family } from '../state.ts';

/** Signing up: links, the first password, the selfie. */
export const onboarding: Family = () => undefined;
