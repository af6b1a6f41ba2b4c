import { StyleSheet, Text, View } from 'react-native';

import { CardLine } from '../../../components/FavouriteCard';
import { Thumbnail } from '../../../components/Thumbnail';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { borderRadius, colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { PillarArticle } from '../../../services/content/programme/pillarContent';
import { formatPublicationDate } from '../../../utils/programmeDates';
import { hasText } from '../../../utils/text';
import { PageNotice } from '../ContentPage';
import { Tile, TileGrid } from '../TileGrid';

const ICON = 'document-text-outline';

interface ArticleViewProps {
  articles: readonly PillarArticle[];
  asTiles: boolean;
  onPress?: (article: PillarArticle) => void;
}

export function ArticleView({ articles, asTiles, onPress }: ArticleViewProps) {
  const { t, i18n } = useTranslation();
  if (articles.length === 0) return <PageNotice icon={ICON} text={t('dynamicPillar.noArticles')} />;

  const entries = articles.map((article) => {
    const { _id, image, title, subtitle } = article;
    const date = formatPublicationDate(article.publishedAt, i18n.language);
    const open = onPress && (() => onPress(article));
    return asTiles ? (
      <Tile
        key={_id}
        image={image}
        icon={ICON}
        title={title}
        titleLines={2}
        note={date}
        onPress={open}
      />
    ) : (
      <Touchable key={_id} style={look.row} onPress={open} disabled={!open} testID="article-row">
        <Thumbnail uri={image} size={80} icon={ICON} />
        <View style={look.words}>
          <Text style={look.title} numberOfLines={2}>
            {title}
          </Text>
          {hasText(subtitle) && <CardLine>{subtitle}</CardLine>}
          {date !== '' && <Text style={look.date}>{date}</Text>}
        </View>
      </Touchable>
    );
  });
  return asTiles ? <TileGrid>{entries}</TileGrid> : entries;
}

const look = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 12,
    padding: 12,
    borderRadius: borderRadius.lg,
    backgroundColor: colors.background.secondary,
  },
  words: { flex: 1, gap: 2 },
  title: { ...font('semibold', 16, 21), color: colors.text.inverse },
  date: { ...font('regular', 12, 17), color: colors.text.tertiary },
});
