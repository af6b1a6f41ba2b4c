import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BottomSheet } from '../../../components/dialogs/BottomSheet';
import { DialogButton } from '../../../components/dialogs/Dialog';
import { Spinner } from '../../../components/Spinner';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { ALERT } from '../../../platform/liveRegions';
import type { ScreenProps } from '../../../routing/appRoutes';
import { useVotingSessionId } from '../../../stores/useVotingSessionId';
import { preferFilledText } from '../../../utils/text';
import { Ballot } from './Ballot';
import { useCharityVote } from './useCharityVote';

/** The vote on which charity gets the leftover points, as a sheet over the previous screen. */
export function CharityVoteScreen({ route, navigation }: ScreenProps<'CharityVote'>) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const sessionId = preferFilledText(route.params?.sessionId, useVotingSessionId());
  const close = () => navigation.goBack();

  return (
    <BottomSheet
      visible
      inline
      label={t('voting.title')}
      onClose={close}
      dim={0.5}
      style={look.sheet}
    >
      <ScrollView
        contentContainerStyle={[look.content, { paddingBottom: insets.bottom + 20 }]}
        bounces={false}
      >
        <Text style={look.title} role="heading">
          {t('voting.title')}
        </Text>
        <Text style={look.subtitle}>{t('voting.subtitle')}</Text>
        {sessionId === undefined ? (
          <Text style={look.notice}>{t('voting.noSessionBody')}</Text>
        ) : (
          <Vote key={sessionId} sessionId={sessionId} onClose={close} />
        )}
      </ScrollView>
    </BottomSheet>
  );
}

function Vote({ sessionId, onClose }: { sessionId: string; onClose: () => void }) {
  const { t } = useTranslation();
  const { summary, candidates } = useCharityVote(sessionId);

  if (summary.isLoading) {
    return <Spinner color={colors.text.dark} style={look.waiting} />;
  }
  if (!summary.data) {
    return (
      <View {...ALERT}>
        <Text style={look.notice}>{t('voting.errorTitle')}</Text>
        <DialogButton title={t('common.retry')} onPress={() => void summary.refetch()} />
      </View>
    );
  }
  const { session, has_voted, my_votes } = summary.data;
  if (session.status !== 'open' && !has_voted) {
    const words = session.status === 'scheduled' ? 'voting.notOpenBody' : 'voting.closedBody';
    return <Text style={look.notice}>{t(words)}</Text>;
  }
  const readHasVoted = async () => {
    const latest = await summary.refetch();
    return latest.isSuccess ? latest.data.has_voted : undefined;
  };
  return (
    <Ballot
      sessionId={sessionId}
      candidates={candidates}
      readHasVoted={readHasVoted}
      votedFor={has_voted ? my_votes.flatMap(({ selections }) => selections) : undefined}
      onClose={onClose}
    />
  );
}

const look = StyleSheet.create({
  sheet: { backgroundColor: colors.background.card },
  content: { gap: 10, paddingTop: 24, paddingHorizontal: 20 },
  title: { ...font('semibold', 22, 28), color: colors.text.dark, textAlign: 'center' },
  subtitle: {
    ...font('regular', 13, 19),
    marginBottom: 4,
    color: colors.text.medium,
    textAlign: 'center',
  },
  waiting: { paddingVertical: 32 },
  notice: {
    ...font('medium', 15, 22),
    paddingVertical: 24,
    color: colors.text.dark,
    textAlign: 'center',
  },
});
