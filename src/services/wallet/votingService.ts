import { path } from '../../utils/path';
import { asRecord, isRecord, recordsOf, type UnknownRecord } from '../../utils/record';
import { asText, isFilled, textOf } from '../../utils/text';
import { numberOf } from '../api/answerFields';
import { apiClient } from '../api/apiClient';
import { throwUnlessAcknowledged, unwrapOrThrow } from '../api/envelope';
import { ApiError, createCall, NoAnswerError } from '../api/errors';
import type { WalletEventId } from './pointsCards';
import { createIdempotencyKey, toErrorOfType } from './walletCalls';

export class VotingApiError extends ApiError {
  override name = 'VotingApiError';
}

const orVotingError = createCall(toErrorOfType(VotingApiError, 'VOTING_ERROR'), '[VotingService]');

/**
 * The version of the consent text that the user agrees to. It must be changed together with the
 * text "voting.consent".
 */
export const CONSENT_TEXT_VERSION = 'charity-vote-v1';

export const createVoteIdempotencyKey = () => createIdempotencyKey('vote');

export interface VotingChoice {
  choice_id: string;
  label: string;
  description?: string;
  media_url?: string;
  /** The charity's key in the CMS, whose texts and logo take precedence. */
  external_ref?: string;
}

export interface VotingSummary {
  /** "scheduled" or "open"; anything else is closed. */
  session: { status: string };
  choices: VotingChoice[];
  has_voted: boolean;
  my_votes: { selections: string[] }[];
  /** The balance that would be donated, in minor units. */
  wallet: { totals: { leftover_balance: number }[] };
}

export interface ActiveVotingSessions {
  sessions: { session_id: string }[];
}

export interface VotingLiveResults {
  /** A share is a fraction of all votes, from 0 to 1. */
  results: { choice_id: string; share: number }[];
}

const readChoice = (row: UnknownRecord): VotingChoice => ({
  choice_id: textOf(row.choice_id),
  label: textOf(row.label),
  description: asText(row.description),
  media_url: asText(row.media_url),
  external_ref: asText(row.external_ref),
});

function readSummary(data: UnknownRecord): VotingSummary {
  if (!isRecord(data.session)) throw new NoAnswerError();
  return {
    session: { status: textOf(data.session.status) },
    choices: recordsOf(data.choices)
      .map(readChoice)
      .filter(({ choice_id }) => choice_id !== ''),
    has_voted: data.has_voted === true,
    my_votes: recordsOf(data.my_votes).map(({ selections }) => ({
      selections: Array.isArray(selections) ? selections.map(textOf).filter(isFilled) : [],
    })),
    wallet: {
      totals: recordsOf(asRecord(data.wallet).totals).map(({ leftover_balance }) => ({
        leftover_balance: numberOf(leftover_balance) ?? 0,
      })),
    },
  };
}

const get = <T>(url: () => string, read: (data: UnknownRecord) => T, eventId?: WalletEventId) =>
  orVotingError('Voting request failed', async () => {
    const answer = await apiClient.get(url(), { params: { event_id: eventId } });
    return read(asRecord(unwrapOrThrow(answer)));
  });

/** The requests for the charity vote. They reject with a `VotingApiError`. */
export class VotingService {
  getActiveSessions(eventId?: WalletEventId): Promise<ActiveVotingSessions> {
    return get(
      () => '/api/voting/active',
      ({ sessions }) => ({
        sessions: recordsOf(sessions).map((row) => ({ session_id: textOf(row.session_id) })),
      }),
      eventId,
    );
  }

  getSummary(sessionId: string, eventId?: WalletEventId): Promise<VotingSummary> {
    return get(() => path`/api/voting/sessions/${sessionId}/summary`, readSummary, eventId);
  }

  getBallot(sessionId: string): Promise<UnknownRecord> {
    return get(() => path`/api/voting/sessions/${sessionId}/ballot`, asRecord);
  }

  getLiveResults(sessionId: string): Promise<VotingLiveResults> {
    return get(
      () => path`/api/voting/sessions/${sessionId}/results/live`,
      ({ results }) => ({
        results: recordsOf(results).map(({ choice_id, share }) => ({
          choice_id: textOf(choice_id),
          share: numberOf(share) ?? 0,
        })),
      }),
    );
  }

  castVote(sessionId: string, selections: string[], idempotencyKey: string): Promise<void> {
    return orVotingError('Voting request failed', async () => {
      const answer = await apiClient.post(path`/api/voting/sessions/${sessionId}/votes`, {
        selections,
        idempotency_key: idempotencyKey,
        consent_text_version: CONSENT_TEXT_VERSION,
        source: 'mobile_app',
      });
      throwUnlessAcknowledged(answer);
    });
  }
}

export const votingService = new VotingService();
