import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { DialogButton } from '../../../components/dialogs/Dialog';
import { Checkbox } from '../../../components/forms/Checkbox';
import { Icon } from '../../../components/icons';
import { Touchable } from '../../../components/Touchable';
import { useIsMounted } from '../../../components/useIsMounted';
import { useOneAtATime } from '../../../components/useOneAtATime';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { systemDialog } from '../../../platform/systemDialog';
import { replaceOwnRoute } from '../../../routing/ownRoute';
import { describeFailure, isRefusal } from '../../../services/api/errors';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import { currentSession, isCurrentSession } from '../../../services/session/storedSession';
import { createVoteIdempotencyKey, votingService } from '../../../services/wallet/votingService';
import { CharityLogo } from './CharityLogo';
import type { Candidate } from './useCharityVote';

interface BallotProps {
  sessionId: string;
  candidates: Candidate[];
  /** The ids that the user has voted for, if they have. */
  votedFor: string[] | undefined;
  /** Asks the back end whether the user has voted. Undefined without an answer. */
  readHasVoted: () => Promise<boolean | undefined>;
  onClose: () => void;
}

/** The form of the vote. Retries use the same idempotency key. */
export function Ballot({ sessionId, candidates, votedFor, readHasVoted, onClose }: BallotProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const [key] = useState(createVoteIdempotencyKey);
  const unansweredId = useRef<string>(undefined);
  const [chosenId, setChosenId] = useState<string>();
  const [hasConsented, setConsented] = useState(false);
  const { isBusy, run } = useOneAtATime();
  const isMounted = useIsMounted();
  const chosen = candidates.find(({ id }) => id === chosenId);

  const vote = async ({ id, name, logoUrl }: Candidate) => {
    const session = currentSession();
    try {
      await votingService.castVote(sessionId, [id], key);
      if (!isCurrentSession(session)) return;
      // The answer may be for an earlier attempt with another charity. The refetched summary then
      // shows which vote counts.
      if ((unansweredId.current ?? id) === id) {
        const record = { charityName: name, charityLogoUrl: logoUrl };
        replaceOwnRoute(navigation, 'CharityVoteRecord', record);
      }
    } catch (error) {
      if (!isCurrentSession(session)) return;
      if (!isRefusal(error)) unansweredId.current ??= id;
      // After closing the sheet, the user may have voted in a new one.
      if (!isMounted() && (await readHasVoted()) !== false) return;
      if (!isCurrentSession(session)) return;
      const words = describeFailure(error, t('voting.castFailedBody'));
      systemDialog.tell(t('voting.castFailedTitle'), words);
    }
    // Also after a failure, because the vote may have been counted with its answer lost.
    await refreshHoldings('votes');
  };

  return (
    <>
      <View style={look.cards} role="radiogroup">
        {candidates.map((candidate) => (
          <CharityCard
            key={candidate.id}
            candidate={candidate}
            isChosen={votedFor?.includes(candidate.id) ?? candidate.id === chosenId}
            onPress={votedFor || isBusy ? undefined : () => setChosenId(candidate.id)}
          />
        ))}
      </View>
      {votedFor ? (
        <Text style={look.consent}>{t('voting.votedNote')}</Text>
      ) : (
        <>
          <Checkbox
            checked={hasConsented}
            onToggle={() => setConsented(!hasConsented)}
            labelComponent={
              <Text style={look.consent}>
                {t('voting.consent')}
                <Text style={look.required}>*</Text>
              </Text>
            }
          />
          <Text style={look.note}>{t('voting.note')}</Text>
          <DialogButton
            title={t('voting.confirm')}
            onPress={() => void (chosen && run(() => vote(chosen)))}
            disabled={!chosen || !hasConsented}
            busy={isBusy}
          />
        </>
      )}
      <Touchable style={look.close} onPress={onClose}>
        <Text style={look.name}>{t('voting.close')}</Text>
      </Touchable>
    </>
  );
}

interface CharityCardProps {
  candidate: Candidate;
  isChosen: boolean;
  onPress: (() => void) | undefined;
}

const CharityCard = ({ candidate, isChosen, onPress }: CharityCardProps) => (
  <Touchable
    style={[look.card, isChosen && look.chosen]}
    onPress={onPress}
    disabled={!onPress}
    role="radio"
    aria-checked={isChosen}
  >
    <CharityLogo url={candidate.logoUrl ?? candidate.mediaUrl} size={52} />
    <View style={look.words}>
      <Text style={[look.name, isChosen && look.chosenName]} numberOfLines={2}>
        {candidate.name}
      </Text>
      {candidate.blurb !== '' && (
        <Text style={[look.note, isChosen && look.chosenBlurb]} numberOfLines={2}>
          {candidate.blurb}
        </Text>
      )}
    </View>
    {isChosen && <Icon name="checkmark-circle" size={28} color={colors.text.inverse} />}
    {!isChosen && candidate.percent !== undefined && (
      <Text style={look.name}>{candidate.percent}%</Text>
    )}
  </Touchable>
);

const look = StyleSheet.create({
  cards: { gap: 8 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 10,
    borderWidth: 1,
    borderColor: colors.border.light,
    borderRadius: 16,
  },
  chosen: { borderColor: colors.text.onLight, backgroundColor: colors.text.onLight },
  words: { flex: 1, gap: 2 },
  name: { ...font('semibold', 15, 20), color: colors.text.dark },
  chosenName: { color: colors.text.inverse },
  chosenBlurb: { color: colors.border.light },
  consent: { ...font('medium', 13, 18), color: colors.text.dark },
  required: { color: colors.error[600] },
  note: { ...font('regular', 12, 16), color: colors.text.muted },
  close: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
