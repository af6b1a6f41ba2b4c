import { useQuery } from '@tanstack/react-query';

import { useOnScreenFocus } from '../../../components/useOnScreenFocus';
import { renewQueries } from '../../../config/queryClient';
import { QUERY_KEYS } from '../../../config/queryKeys';
import { useTranslation } from '../../../i18n/i18n';
import { useActiveWalletEventId } from '../../../services/wallet/useActiveWalletEventId';
import { charities, votingResults, votingSummary } from '../../../services/wallet/votingQueries';
import { useMemberId } from '../../../stores/useMemberId';
import { firstText, isFilled } from '../../../utils/text';

/** A charity to vote for. Its texts come from the CMS if it has them, else from the back end. */
export interface Candidate {
  id: string;
  name: string;
  blurb: string;
  /** From the CMS. */
  logoUrl?: string;
  /** From the back end. */
  mediaUrl?: string;
  /** The share of the votes so far, in whole percent. */
  percent?: number;
}

/** The state of a vote and its charities. Logos and shares are added as they load. */
export function useCharityVote(sessionId: string) {
  const { language } = useTranslation().i18n;
  const memberId = useMemberId();
  const summary = useQuery(votingSummary(sessionId, memberId, useActiveWalletEventId()));
  useOnScreenFocus(() => renewQueries(QUERY_KEYS.votingSummaryRoot));
  const choices = summary.data?.choices ?? [];

  const keys = choices.map(({ external_ref }) => external_ref).filter(isFilled);
  const { data: records } = useQuery(charities(keys, language));
  const { data: live } = useQuery({
    ...votingResults(sessionId, memberId, summary.data?.has_voted ?? false),
    enabled: memberId !== '' && summary.data !== undefined,
  });

  const candidates = choices.map((choice): Candidate => {
    const charity = records?.find(({ _id }) => _id === choice.external_ref);
    const result = live?.results.find(({ choice_id }) => choice_id === choice.choice_id);
    return {
      id: choice.choice_id,
      name: firstText(charity?.name, choice.label),
      blurb: firstText(charity?.description, choice.description),
      logoUrl: charity?.logoUrl ?? undefined,
      mediaUrl: choice.media_url,
      percent: result && Math.round(result.share * 100),
    };
  });
  return { summary, candidates };
}
