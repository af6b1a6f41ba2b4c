import { StyleSheet, Text, View } from 'react-native';

import { CmsPortableText } from '../../components/cms/CmsPortableText';
import { HomeScreenFooterLogo } from '../../components/cms/homeLogos';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { homeScrollToTop } from '../../routing/homeScrollToTop';
import { navigate } from '../../routing/navigationRef';
import type { Maybe } from '../../services/content/cms/cmsTypes';
import {
  resolveHomeLegalFooter,
  type LegalFooterLink,
} from '../../services/content/home/homeLegalFooter';
import type {
  LegalFooterSection,
  SocialLinksSection,
} from '../../services/content/home/homeSections';
import { openLegalHref } from '../../utils/legalLinks';
import { FooterSocialRow } from './FooterSocialRow';

interface FooterProps {
  socialLinks: Maybe<SocialLinksSection>;
  legalFooter: Maybe<LegalFooterSection>;
  /** Without it there is no "Partners" link. */
  partnersPillarId: string | undefined;
}

function openLegalLink(link: LegalFooterLink, pillarId: string | undefined): void {
  const { title } = link;
  switch (link.kind) {
    case 'partners':
      if (pillarId !== undefined) navigate('DynamicPillar', { pillarId, appRole: 'partners' });
      return;
    case 'terms':
      return navigate('TermsConditions', { documentType: link.documentType, title });
    case 'termsDocument':
      return navigate('TermsConditions', { documentId: link.documentId, title });
    case 'privacy':
      return navigate('PrivacyPolicy', { documentType: link.documentType, title });
    case 'external':
      return void openLegalHref(link.url);
  }
}

export function Footer({ socialLinks, legalFooter, partnersPillarId }: FooterProps) {
  const { t } = useTranslation();
  const { links, copyright, notices } = resolveHomeLegalFooter(legalFooter, {
    partners: t('homeScreen.footer.partners'),
    termsGeneral: t('homeScreen.footer.termsOfUse'),
    privacyGeneral: t('homeScreen.footer.privacyPolicy'),
    cookies: t('homeScreen.footer.cookiesPolicy'),
    tavoTokens: t('homeScreen.footer.tavoTokensTerms'),
    coralmereETickets: t('homeScreen.footer.coralmereETickets'),
    ticketing: t('homeScreen.footer.ticketingTerms'),
    merch: t('homeScreen.footer.merchTerms'),
    copyright: t('homeScreen.footer.copyright'),
    trademarkSaltgrove: t('homeScreen.footer.trademarkSaltgrove'),
    trademarkVeltrim: t('homeScreen.footer.trademark'),
  });

  return (
    <View style={look.footer} testID="home-footer">
      <Touchable
        style={look.logo}
        aria-label={t('navigation.home')}
        onPress={() => homeScrollToTop()}
      >
        <HomeScreenFooterLogo />
      </Touchable>
      <FooterSocialRow config={socialLinks} />
      {links
        .filter(({ kind }) => kind !== 'partners' || partnersPillarId !== undefined)
        .map((link) => (
          <Touchable
            key={link.key}
            role="link"
            hitSlop={5}
            onPress={() => openLegalLink(link, partnersPillarId)}
          >
            <Text style={look.link}>{link.title}</Text>
          </Touchable>
        ))}
      {copyright !== null && <Text style={look.copyright}>{copyright}</Text>}
      {notices.map(({ key, body }) => (
        <View key={key} style={look.notice}>
          <CmsPortableText
            value={body}
            tone="secondary"
            align="center"
            italicBody
            onOpenHref={openLegalHref}
          />
        </View>
      ))}
    </View>
  );
}

const look = StyleSheet.create({
  footer: {
    alignItems: 'center',
    gap: 10,
    paddingTop: 30,
    paddingHorizontal: 22,
    paddingBottom: 80,
  },
  logo: { paddingVertical: 20 },
  link: { ...font('regular', 14, 24), color: colors.text.inverse, textAlign: 'center' },
  copyright: {
    ...font('regular', 12, 18),
    marginTop: 10,
    color: colors.text.tertiary,
    textAlign: 'center',
  },
  notice: { maxWidth: 335 },
});
