/*
 * Decides how the user gets into the product list of a collection. With a code in the route
 * params, the scanner first has to read exactly that text; without one, the lookup starts on mount
 * behind a loading message. Both ways lead to `enter`, which asks for an active wishlist: if there
 * is none the products open, and if there is one a modal asks whether to cancel it and go on or to
 * leave the screen.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { BaseScreen } from '../../components/BaseScreen';
import { Loading } from '../../components/Loading';
import { ScannerFrame } from '../../components/qr/ScannerFrame';
import { useScanner } from '../../components/qr/useScanner';
import { ScreenHeader } from '../../components/ScreenHeader';
import { useIsMounted } from '../../components/useIsMounted';
import { useOneAtATime } from '../../components/useOneAtATime';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { replaceOwnRoute } from '../../routing/ownRoute';
import { wishlistService } from '../../services/shop/wishlistService';
import { firstText, isFilled } from '../../utils/text';
import { ExistingWishlistModal } from './ExistingWishlistModal';

const WRONG_CODE_MS = 2000;

/**
 * The entrance to a collection: scans its QR code, if it has one, and warns if the user has an
 * earlier wishlist for it. The product list replaces this screen on the stack.
 */
export function ScanMockScreen({ navigation, route }: ScreenProps<'ScanMock'>) {
  const { collectionHandle, collectionTitle, qrCodeSecret } = route.params;
  const { t } = useTranslation();
  const isMounted = useIsMounted();
  // The id of the wishlist that was found. It doubles as the modal's visibility, so clearing it
  // closes the modal.
  const [existingId, setExistingId] = useState<string>();
  const deletion = useOneAtATime();

  // Runs after a request has been answered, when the user may already have left; a late answer
  // must not replace a route then.
  const openProducts = () => {
    if (!isMounted()) return;
    replaceOwnRoute(navigation, 'ShopProductList', { collectionHandle, collectionTitle });
  };

  // Returns the promise so that the scanner callback can wait for the lookup.
  const enter = () =>
    wishlistService
      .getActiveWishlistForCollection(collectionHandle)
      .then((existing) => (existing ? setExistingId(existing.wishlist_id) : openProducts()));

  const hasCode = isFilled(qrCodeSecret);
  // `enter` is a new function at each render. As a dependency of the effect it would repeat the
  // lookup each time; the effect event calls the latest one without being a dependency.
  const enterAtOnce = useEffectEvent(enter);
  useEffect(() => {
    if (!hasCode) void enterAtOnce();
  }, [hasCode]);

  const scanner = useScanner(
    async (text) => {
      // The whole text has to be equal, including case and spaces. The returned text is the
      // message for a wrong code.
      if (text !== qrCodeSecret) return t('shop.invalidQRCode');
      await enter();
      return undefined;
    },
    { errorMs: WRONG_CODE_MS },
  );

  const replaceExisting = async () => {
    if (existingId === undefined) return;
    // Comes first because a rejection skips the lines below: the id stays set, the modal stays
    // open and the products do not open.
    await wishlistService.cancelWishlist(existingId);
    setExistingId(undefined);
    openProducts();
  };

  const keepExisting = () => {
    // After the id has been cleared, another press ends here and does not go back a second time.
    if (existingId === undefined) return;
    setExistingId(undefined);
    navigation.goBack();
  };

  const warning = (
    <ExistingWishlistModal
      visible={existingId !== undefined}
      isBusy={deletion.isBusy}
      onContinue={() => void deletion.run(replaceExisting)}
      onCancel={keepExisting}
    />
  );

  // Branches only after all hooks have run, since React needs the same hooks in the same order at
  // each render. That is why `useScanner` is called even without a code.
  if (!hasCode) {
    return (
      <BaseScreen withPadding={false}>
        <ScreenHeader title={firstText(collectionTitle, t('shop.rezodovIdoExclusiveShop'))} />
        <Loading message={t('common.loading')} />
        {warning}
      </BaseScreen>
    );
  }
  return (
    <ScannerFrame
      title={t('shop.scanQRCode')}
      hint={t('shop.scanWishlistQRCode')}
      hintPosition="center"
      scanner={scanner}
    >
      {warning}
    </ScannerFrame>
  );
}
