import { useQuery, useQueryClient } from '@tanstack/react-query';

import { forgetCachedSelfie, type SelfieSize } from '../../services/profile/selfieCache';
import { NO_PICTURE, selfiePicture } from '../../services/profile/selfiePicture';

/** The user's selfie. After an upload, it is polled until the back end has processed it. */
export function useSelfie(
  contactId = '',
  size: SelfieSize = '1024',
  pictureVersion = 0,
  enabled = true,
) {
  const queryClient = useQueryClient();
  const picture = selfiePicture(contactId, size, pictureVersion);
  const { data, isFetching, refetch } = useQuery({
    ...picture,
    enabled: enabled && contactId !== '',
  });
  const { selfieUrl, isProcessing, error } = data ?? NO_PICTURE;

  /** Ignores the cached copy and restarts all retries. Never rejects. */
  async function reload(): Promise<void> {
    if (contactId === '') return;
    if (pictureVersion > 0) await forgetCachedSelfie(contactId, pictureVersion, size);
    queryClient.setQueryData(picture.queryKey, NO_PICTURE);
    await refetch();
  }

  return { selfieUrl, isLoading: isFetching, isProcessing, error, reload };
}
