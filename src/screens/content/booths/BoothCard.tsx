/*
 * Draws one food booth as a card with its logo, name, favourite heart and booth number, and opens
 * the booth's page when pressed. The whole record travels along as the brand parameter, so that
 * page can show it at once.
 */
import { memo } from 'react';

import { CardLine, FavouriteCard } from '../../../components/FavouriteCard';
import { Thumbnail } from '../../../components/Thumbnail';
import { useTranslation } from '../../../i18n/i18n';
import { navigate } from '../../../routing/navigationRef';
import type { FoodBooth } from '../../../services/content/programme/foodBooths';
import { foodBoothFavoriteKey, foodBoothId } from '../../../utils/foodBooths';
import { textOf } from '../../../utils/text';

interface BoothCardProps {
  booth: FoodBooth;
  /** In the list of favourites, a missing booth number is left out. */
  isFavouriteRow?: boolean;
}

/**
 * With memo, a card renders again from its parent only if the booth object or the flag changes,
 * which saves work in long lists.
 */
export const BoothCard = memo(function BoothCard({ booth, isFavouriteRow }: BoothCardProps) {
  const { t } = useTranslation();
  // An empty number still gets its line in the normal list; the trim below then removes the space
  // the missing number may leave at the end of the text.
  const number = textOf(booth.boothNumber);
  return (
    <FavouriteCard
      picture={
        <Thumbnail uri={booth.logo} size={80} icon={isFavouriteRow ? 'restaurant' : undefined} />
      }
      title={booth.name}
      favouriteKeys={[foodBoothFavoriteKey(foodBoothId(booth))]}
      onPress={() => navigate('FoodBoothDetail', { brand: booth })}
      testID="booth-card"
    >
      {(number !== '' || !isFavouriteRow) && (
        <CardLine>{t('foodBooths.boothNo', { number }).trim()}</CardLine>
      )}
    </FavouriteCard>
  );
});
