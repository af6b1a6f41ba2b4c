import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { CardButton, cardLook } from '../../components/points/cardParts';
import { useOnScreenFocus } from '../../components/useOnScreenFocus';
import { font, FONT_FAMILIES } from '../../config/fonts';
import { renewQueries } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { RichText } from '../../i18n/RichText';
import { navigate } from '../../routing/navigationRef';
import { useActiveWalletEventId } from '../../services/wallet/useActiveWalletEventId';
import { charities, votingSummary } from '../../services/wallet/votingQueries';
import type { VotingSummary } from '../../services/wallet/votingService';
import { useMemberId } from '../../stores/useMemberId';
import { useVotingSessionId } from '../../stores/useVotingSessionId';
import { firstText, isFilled } from '../../utils/text';

/** Invites to vote on which charity gets the leftover points, and later shows the choice. */
export function CharityVoteHomeCard() {
  const { t } = useTranslation();
  const sessionId = useVotingSessionId();
  const { data: summary } = useQuery({
    ...votingSummary(sessionId, useMemberId(), useActiveWalletEventId()),
    retry: 1,
  });

  useOnScreenFocus(() => renewQueries(QUERY_KEYS.votingSummaryRoot));

  if (!summary) return null;
  if (summary.has_voted) return <VoteRecord summary={summary} />;
  const leftover = summary.wallet.totals.reduce((sum, total) => sum + total.leftover_balance, 0);
  if (summary.session.status !== 'open' || leftover <= 0) return null;
  return (
    <Card title={t('voting.homeTitle')} body={t('voting.homeBody')}>
      <CardButton
        title={t('voting.donateNow')}
        onPress={() => navigate('CharityVote', { sessionId })}
      />
      <Text style={look.note}>{t('voting.homeNote')}</Text>
    </Card>
  );
}

function VoteRecord({ summary: { choices, my_votes } }: { summary: VotingSummary }) {
  const { t, i18n } = useTranslation();
  const choice = choices.find(({ choice_id }) => choice_id === my_votes[0]?.selections[0]);
  const keys = isFilled(choice?.external_ref) ? [choice.external_ref] : [];
  const { data } = useQuery(charities(keys, i18n.language));
  const charity = firstText(data?.[0]?.name, choice?.label);
  return (
    <Card title={t('voting.homeRecordTitle')} body={t('voting.homeRecordBody', { charity })} />
  );
}

const Card = ({ title, body, children }: { title: string; body: string; children?: ReactNode }) => (
  <View style={[cardLook.card, look.card]} testID="charity-home-card">
    <Text style={cardLook.title} role="heading">
      {title}
    </Text>
    <Text style={look.body}>
      <RichText text={body} tags={{ bold: look.bold }} />
    </Text>
    {children}
  </View>
);

const look = StyleSheet.create({
  card: { gap: 12 },
  body: { ...font('regular', 14, 20), color: colors.text.primary },
  bold: { fontFamily: FONT_FAMILIES.instrumentSans.semibold },
  note: { ...font('regular', 11, 15), color: colors.text.tertiary },
});
