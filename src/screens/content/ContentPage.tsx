import type { ComponentRef, ReactElement, ReactNode, Ref } from 'react';
import { ScrollView, StyleSheet, Text, View, type RefreshControlProps } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { PoweredByLogo } from '../../components/cms/PoweredByLogo';
import { Icon, type IconName } from '../../components/icons';
import { Loading } from '../../components/Loading';
import { ScreenHeader } from '../../components/ScreenHeader';
import { font } from '../../config/fonts';
import { colors, TAB_BAR_SPACE } from '../../config/theme';
import { ALERT, STATUS } from '../../platform/liveRegions';

export const PAGE_MARGIN = 20;

interface ContentFrameProps {
  title?: string | null;
  /** A button at the right end of the header. */
  action?: ReactNode;
  children?: ReactNode;
  testID?: string;
}

/** A content page with its header and back button. Also used while it loads and for its errors. */
export const ContentFrame = ({ title, action, children, testID }: ContentFrameProps) => (
  <BaseScreen withPadding={false} edges={['top', 'left', 'right']} testID={testID}>
    <ScreenHeader title={title ?? ''} action={action} />
    {children}
  </BaseScreen>
);

interface ContentScrollProps {
  children: ReactNode;
  refreshControl?: ReactElement<RefreshControlProps>;
  ref?: Ref<ComponentRef<typeof ScrollView>>;
}

/** The scroll view of a content page. It ends with the operator's logo, above the tab bar. */
export const ContentScroll = ({ children, ...scrolling }: ContentScrollProps) => (
  <ScrollView
    {...scrolling}
    contentContainerStyle={look.scrolled}
    showsVerticalScrollIndicator={false}
    // Focusable, so that a page without controls can be scrolled by keyboard in a browser.
    tabIndex={0}
  >
    {children}
    <PageFooter />
  </ScrollView>
);

export const PageFooter = () => (
  <View style={look.footer}>
    <PoweredByLogo style={look.logo} />
  </View>
);

export const PageLoading = ({ title, message }: { title?: string | null; message?: string }) => (
  <ContentFrame title={title}>
    <Loading color={colors.text.inverse} message={message} style={look.face} />
  </ContentFrame>
);

/** Shown instead of a page that can't be displayed. */
export const PageProblem = ({ text }: { text: string }) => (
  <ContentFrame>
    <View style={look.face} {...ALERT}>
      <Text style={look.problem}>{text}</Text>
    </View>
  </ContentFrame>
);

interface PageNoticeProps {
  text: string;
  hint?: string;
  icon?: IconName;
  iconColor?: string;
}

/** Shown instead of an empty list. */
export const PageNotice = ({ text, hint, icon, iconColor = colors.gray[600] }: PageNoticeProps) => (
  <View style={look.notice} {...STATUS}>
    {icon !== undefined && <Icon name={icon} size={64} color={iconColor} />}
    <Text style={hint === undefined ? look.hint : look.noticeTitle}>{text}</Text>
    {hint !== undefined && <Text style={look.hint}>{hint}</Text>}
  </View>
);

export const PageIntro = ({ children }: { children: ReactNode }) => (
  <Text style={look.intro}>{children}</Text>
);

export const GroupHeading = ({ children }: { children: ReactNode }) => (
  <View style={look.group}>
    <Text style={look.heading} role="heading">
      {children}
    </Text>
    <View style={look.underline} />
  </View>
);

const look = StyleSheet.create({
  scrolled: {
    flexGrow: 1,
    paddingTop: 20,
    paddingHorizontal: PAGE_MARGIN,
    paddingBottom: TAB_BAR_SPACE,
  },
  footer: { marginTop: 'auto', paddingTop: 32, alignItems: 'center' },
  logo: { width: 150, height: 48 },
  face: { flex: 1, justifyContent: 'center', paddingHorizontal: 32, paddingBottom: TAB_BAR_SPACE },
  problem: { ...font('regular', 16, 24), color: colors.text.inverse, textAlign: 'center' },
  notice: { alignItems: 'center', gap: 10, paddingVertical: 56, paddingHorizontal: 24 },
  noticeTitle: { ...font('semibold', 18, 24), color: colors.text.primary, textAlign: 'center' },
  hint: { ...font('regular', 15, 22), color: colors.text.tertiary, textAlign: 'center' },
  intro: {
    ...font('regular', 15, 22),
    marginBottom: 16,
    color: colors.gray[400],
    textAlign: 'center',
  },
  group: { alignItems: 'center', gap: 6, marginTop: 20, marginBottom: 18 },
  heading: { ...font('display', 30, 38), color: colors.text.inverse, textAlign: 'center' },
  underline: { width: 40, height: 2, backgroundColor: colors.text.inverse },
});
