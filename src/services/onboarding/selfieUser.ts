import type { SessionUser } from '../session/sessionUser';

/**
 * Marks the selfie step as done. The back end may not have processed the picture yet, so its record
 * (`refreshed`) can still say that there is none.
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
