import { useEffect, useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { DetailHeroLayout } from '../../components/DetailHeroLayout';
import { Loading } from '../../components/Loading';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { heroPicture } from '../../utils/smallPicture';
import { firstText, isFilled } from '../../utils/text';
import { shopLook } from './shopParts';

const SPINNER_MS = 300;

/** The full-size picture of merchandise that can be viewed but not picked. */
export function MerchImagePreviewScreen({ route }: ScreenProps<'MerchImagePreview'>) {
  const { t } = useTranslation();
  const { imageUrl, title } = route.params ?? {};
  const [isWaiting, setWaiting] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setWaiting(false), SPINNER_MS);
    return () => clearTimeout(timer);
  }, [imageUrl]);

  return (
    <DetailHeroLayout
      imageUrl={heroPicture(imageUrl)}
      imageContentFit="contain"
      showHeroPlaceholder
      contentInnerStyle={look.words}
    >
      {isWaiting && isFilled(imageUrl) ? (
        <Loading />
      ) : (
        <>
          <Text style={shopLook.title} role="heading">
            {firstText(title, t('shop.merchPreview'))}
          </Text>
          <Text style={shopLook.note}>
            {t('shop.merchPreviewHint', 'Saved from your favourites')}
          </Text>
        </>
      )}
    </DetailHeroLayout>
  );
}

const look = StyleSheet.create({ words: { gap: 8, paddingTop: 24 } });
