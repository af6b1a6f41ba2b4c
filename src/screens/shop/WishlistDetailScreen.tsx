/*
 * Shows one wishlist from the route params and asks the server for a newer QR code for it. The
 * params supply the lines, the short code and a token to fall back on, so the screen has content
 * from the start. The query adds the newer token, the time of use and the collections from which
 * the title and picture are looked up.
 */
import { StyleSheet, Text } from 'react-native';

import { TZYFooter } from '../../components/cms/PoweredByLogo';
import { DetailHeroLayout } from '../../components/DetailHeroLayout';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { isRefusal } from '../../services/api/errors';
import { wishlistQr } from '../../services/shop/shopQueries';
import { collectionDisplay, wishlistShortCode } from '../../services/shop/wishlistDisplay';
import { countUnits } from '../../services/shop/wishlistLimits';
import { heroPicture } from '../../utils/smallPicture';
import { asText, isFilled } from '../../utils/text';
import { shopLook, WarningLine } from './shopParts';
import { tellLoadFailure, useShopQuery } from './useShopQuery';
import { WishlistLinesCard } from './WishlistLines';
import { WishlistQrBlock } from './WishlistQrBlock';

/** An earlier wishlist with a new QR code. Until that has loaded, it shows the one from the list. */
export function WishlistDetailScreen({ route }: ScreenProps<'WishlistDetail'>) {
  const { wishlist } = route.params;
  const { t, i18n } = useTranslation();
  // A refusal is reported even if the list supplied a token. Other failures are reported only when
  // there is no such token, and so no code to show.
  const { data, isLoading } = useShopQuery(
    wishlistQr(wishlist.wishlist_id, i18n.language),
    (error) => {
      // Without a network, the code from the list serves at the till.
      if (isRefusal(error) || !isFilled(wishlist.qr_code_token)) tellLoadFailure();
    },
  );
  // The collections are empty until the query has loaded, so the title and picture can change once
  // it has.
  const { title, imageUrl } = collectionDisplay(
    wishlist,
    data?.collections ?? [],
    t('shop.rezodovIdoExclusiveShop'),
  );

  // The short code is made from the token of the list even after a newer token has arrived, so it
  // stays the same while the QR code changes. The note about an earlier use needs the reply and is
  // missing until then.
  return (
    <DetailHeroLayout
      imageUrl={heroPicture(imageUrl)}
      imageContentFit="contain"
      showHeroPlaceholder
      contentInnerStyle={look.content}
    >
      <Text style={shopLook.title} role="heading">
        {title}
      </Text>
      <WarningLine text={t('shop.wishlistSelectionsNotGuaranteed')} />
      <WishlistQrBlock
        token={asText(data?.reply.qr_code_token) ?? wishlist.qr_code_token}
        shortCode={wishlistShortCode(wishlist.qr_code_token)}
        caption={`${countUnits(wishlist.items)} ${t('shop.productSelected')}`}
        note={isFilled(data?.reply.used_at) ? t('wishlist.usedCanScanAgain') : undefined}
        isLoading={isLoading}
      />
      <WishlistLinesCard lines={wishlist.items} />
      <TZYFooter />
    </DetailHeroLayout>
  );
}

const look = StyleSheet.create({ content: { gap: 16, paddingTop: 20 } });
