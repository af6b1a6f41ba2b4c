import type { ReactNode } from 'react';

import type { MerchDisplayCard } from '../../services/shop/merchCards';
import { CardLine, FavouriteCard } from '../FavouriteCard';
import { Thumbnail } from '../Thumbnail';

interface MerchCardProps {
  card: MerchDisplayCard;
  onPress: () => void;
  /** Further lines under the product's name and price. */
  children?: ReactNode;
}

export const MerchCard = ({ card, onPress, children }: MerchCardProps) => (
  <FavouriteCard
    picture={<Thumbnail uri={card.imageUrl} size={76} icon="shirt-outline" />}
    title={card.title}
    titleLines={0}
    favouriteKeys={[card.id]}
    onPress={onPress}
    testID="merch-card"
  >
    {card.type === 'preview' && <CardLine>Preview</CardLine>}
    <CardLine lines={2}>{card.subtitle}</CardLine>
    {card.description !== undefined && <CardLine>{card.description}</CardLine>}
    {children}
  </FavouriteCard>
);
