/*
 * Fetches the news entries for the current language and lays them out as a grid of tiles under a
 * heading with a back button. A loading view replaces the page until the request settles, and an
 * empty result puts a notice above the grid. A tile whose entry has an address opens it when
 * pressed; without one, Tile gets no handler and disables itself.
 */
import { StyleSheet, Text, View } from 'react-native';

import { BackButton } from '../../components/BackButton';
import { Loading } from '../../components/Loading';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { openAddress } from '../../platform/openAddress';
import { useMediaNews } from '../../services/content/programmeHooks';
import { isFilled } from '../../utils/text';
import { ContentScroll, PageNotice } from './ContentPage';
import { Tile, TileGrid } from './TileGrid';

/** Press articles about the festival. Its header is that of the home stack. */
export function MediaNewsScreen() {
  const { t, i18n } = useTranslation();
  // The default covers undefined data, so a request that ends without any gives an empty list and
  // the notice below instead of a crash on length or map.
  const { data: entries = [], isLoading } = useMediaNews(i18n.language);

  // This return has to come before the page: until data arrives entries is also empty, and the
  // notice about missing news would show during loading.
  if (isLoading) return <Loading color={colors.text.inverse} style={look.screen} />;
  return (
    <View style={look.screen} testID="media-screen">
      <ContentScroll>
        <View style={look.top}>
          <BackButton absolute={false} />
          <Text style={look.heading} role="heading">
            {t('sideMenu.mediaAndNews')}
          </Text>
        </View>
        {entries.length === 0 && <PageNotice text={t('mediaNews.noNews')} />}
        <TileGrid>
          {entries.map(({ _id, image, title, date, url }) => (
            <Tile
              key={_id}
              image={image}
              title={title}
              titleLines={3}
              inCapitals={false}
              note={date}
              onPress={
                isFilled(url) ? () => void openAddress(url, "Couldn't load page") : undefined
              }
            />
          ))}
        </TileGrid>
      </ContentScroll>
    </View>
  );
}

/**
 * The screen style serves both the loading view and the finished page, so the background stays the
 * same when one replaces the other.
 */
const look = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.background.header },
  // The right padding equals the back button's width, to centre the heading.
  top: { flexDirection: 'row', alignItems: 'center', marginBottom: 20, paddingRight: 40 },
  heading: { ...font('display', 35, 44), flex: 1, color: colors.text.inverse, textAlign: 'center' },
});
