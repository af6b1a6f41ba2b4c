import type { SessionUser } from '../session/sessionUser';

/**
 * The user after the first selfie. The back end may not have processed it yet, so its record
 * (`refreshed`) can still say that there is none: the step is done all the same.
 */
export function withFirstSelfie(
  user: SessionUser,
  refreshed: SessionUser | null,
  uploadedVersion: number,
): SessionUser {
  return {
    ...(refreshed ?? user),
    _sfId: refreshed?._sfId ?? user._sfId,
    hasCompletedSelfie: true,
    pictureVersion: Math.max(refreshed?.pictureVersion ?? 0, uploadedVersion),
    pictureUploaded: refreshed?.pictureUploaded ?? false,
  };
}
