/*
 * Sends the picked items and decides which screen follows. Missing user ids and empty lists are
 * refused before the request. Once it succeeds in the same session, the sent items leave the list
 * and the result opens. Callers start it through the store's `runSubmission` and get the store's
 * `isSubmitting` flag.
 */
import { showAppAlert } from '../../components/dialogs/AppAlert';
import { useIsMounted } from '../../components/useIsMounted';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { getCurrentRouteName, navigate, navigationRef } from '../../routing/navigationRef';
import { replaceOwnRoute } from '../../routing/ownRoute';
import { describeFailure } from '../../services/api/errors';
import { currentSession, isCurrentSession } from '../../services/session/storedSession';
import { submitWishlist } from '../../services/shop/submitWishlist';
import { useAuthStore } from '../../stores/AuthStore';
import { useWishlist } from '../../stores/WishlistStore';
import { isFilled } from '../../utils/text';

/** Submits the wishlist, then replaces the summary by the result. */
export function useSubmitWishlist(navigation: ScreenProps<'WishlistSummary'>['navigation']) {
  const { t } = useTranslation();
  const { user } = useAuthStore();
  const wishlist = useWishlist();
  const { wishlistItems: items, collectionHandle, collectionTitle } = wishlist;
  const isMounted = useIsMounted();

  const fail = (message: string) => showAppAlert(t('common.error'), message);

  const submit = async () => {
    if (!isFilled(user?._sfId)) return fail(t('shop.userIdNotFound'));
    if (items.length === 0) return fail(t('shop.wishlistIsEmpty'));

    // Taken before the request, so that an answer or error after a sign-out changes no list, opens
    // no screen and shows no alert.
    const session = currentSession();
    // A handle without a title, or the reverse, counts as no collection at all.
    const metadata =
      isFilled(collectionHandle) && isFilled(collectionTitle)
        ? { collection_handle: collectionHandle, collection_title: collectionTitle }
        : undefined;
    try {
      const result = { ...(await submitWishlist(items, metadata)), items };
      if (!isCurrentSession(session)) return;
      // `items` is the list as it was when the submission began, so what was picked since then
      // stays.
      wishlist.removeSubmitted(items);
      if (isMounted()) return replaceOwnRoute(navigation, 'WishlistResult', result);
      // If the user went back during the request, the result opens anyway, or else their list would
      // seem to be lost.
      if (getCurrentRouteName() === 'WishlistSummary') navigationRef.goBack();
      // The route is read again because the step back may just have uncovered the product list. On
      // other screens the result doesn't open.
      if (getCurrentRouteName() === 'ShopProductList') navigate('WishlistResult', result);
    } catch (error) {
      if (isCurrentSession(session)) fail(describeFailure(error, t('shop.failedToSubmit')));
    }
  };

  return { isSubmitting: wishlist.isSubmitting, submit: () => void wishlist.runSubmission(submit) };
}
