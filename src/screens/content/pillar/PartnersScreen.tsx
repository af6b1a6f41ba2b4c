import { Fragment } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Thumbnail } from '../../../components/Thumbnail';
import { useRefresh } from '../../../components/useRefresh';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { PartnerBrand } from '../../../services/content/programme/pillarContent';
import { isPillarReadable } from '../../../services/content/programme/pillarRules';
import { usePillarContent } from '../../../services/content/programmeHooks';
import { firstText, hasText, isFilled, textOf } from '../../../utils/text';
import {
  ContentFrame,
  ContentScroll,
  GroupHeading,
  PageLoading,
  PageNotice,
  PageProblem,
} from '../ContentPage';
import { TileGrid, useTileWidth } from '../TileGrid';
import { headingFromKey, PARTNER_SECTIONS, partnersBySection } from './pillarLists';

/** The partners' logos, grouped by section. */
export function PartnersScreen({ pillarId }: { pillarId: string | undefined }) {
  const { t, i18n } = useTranslation();
  const { lookup, reloadFresh } = usePillarContent(pillarId, i18n.language, '[PartnersScreen]');
  const { refreshControl } = useRefresh(reloadFresh, { cms: true });
  const content = lookup.data;

  if (lookup.isLoading) return <PageLoading />;
  if (content === undefined) return <PageProblem text="Failed to load content" />;
  if (content === null || !isPillarReadable(content.pillar)) {
    return <PageProblem text="Content not found" />;
  }

  const { pillar } = content;
  const sections = partnersBySection(pillar, 'brands' in content ? content.brands : []);
  const year = textOf(pillar.displayYear);
  const heading = (key: string) => {
    const known = PARTNER_SECTIONS.find((section) => section === key);
    return known === undefined ? headingFromKey(key) : t(`partnerSections.${known}`);
  };

  return (
    <ContentFrame title={pillar.title} testID="partners-screen">
      <ContentScroll refreshControl={refreshControl}>
        {year !== '' && <Text style={look.year}>{year}</Text>}
        {sections.map(([key, partners]) => (
          <Fragment key={key}>
            <GroupHeading>{heading(key)}</GroupHeading>
            <TileGrid>
              {partners.map((partner) => (
                <PartnerTile key={partner._id} partner={partner} />
              ))}
            </TileGrid>
          </Fragment>
        ))}
        {sections.length === 0 && <PageNotice text="No partners found." />}
      </ContentScroll>
    </ContentFrame>
  );
}

function PartnerTile({ partner: { name, logo, introduction } }: { partner: PartnerBrand }) {
  const width = useTileWidth();
  return (
    <View style={{ width }}>
      <View
        style={[look.tile, { height: width }]}
        accessible
        role="img"
        aria-label={firstText(name)}
      >
        {isFilled(logo) ? (
          <Thumbnail uri={logo} size={width} contentFit="contain" style={look.logo} />
        ) : (
          <Text style={look.name}>{name}</Text>
        )}
      </View>
      {hasText(introduction) && <Text style={look.caption}>{introduction}</Text>}
    </View>
  );
}

const look = StyleSheet.create({
  year: { ...font('displaySemibold', 48, 56), color: colors.text.inverse, textAlign: 'center' },
  tile: {
    justifyContent: 'center',
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: colors.background.card,
  },
  logo: { backgroundColor: 'transparent' },
  name: { ...font('semibold', 17, 23), padding: 12, color: colors.text.dark, textAlign: 'center' },
  caption: {
    ...font('regular', 13, 18),
    marginTop: 8,
    color: colors.gray[400],
    textAlign: 'center',
  },
});
