/*
 * Loads an invitation and sends the recipient's answer to the back end. Both calls check the body
 * inside their `try`, so an unusable answer takes the same path as a failed request: it is logged,
 * then replaced by an error with a text for the user. Loading also turns the loose payload into a
 * fully populated object, so screens needn't check for missing fields.
 */
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord, isRecord } from '../../utils/record';
import { firstText, textOf } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { type ApiEnvelope, throwUnlessAcknowledged, unwrapOrThrow } from '../api/envelope';
import { getApiErrorMessage, getApiErrorStatus, NoAnswerError } from '../api/errors';

export type RsvpAnswer = 'yes' | 'no';

/** The invitation that a link leads to. Missing texts are empty. */
export interface RsvpInviteDetails {
  /** Its `id` is the booking id. */
  event: { id: string; name: string; venue: string; start_date: string; description: string };
  /** The earlier answer: "yes", "no", or another value. */
  invite: { rsvpResponse: string };
  alreadyResponded: boolean;
  /** Once a ticket was issued, the answer can't be changed. */
  ticketIssued: boolean;
  eventClosed: boolean;
  /** The recipient of the invitation. */
  user: { email: string };
}

export interface RsvpRespondPayload {
  invite_token: string;
  user_id: string;
  event_id: string;
  response: RsvpAnswer;
}

export type RsvpRespondResult = ApiEnvelope & { message: string };

const TAG = '[RSVPService]';

/**
 * Used only if the back end sent no message of its own.
 */
const STATUS_TEXTS: Partial<Record<number, string>> = {
  400: 'Invalid request. Please check the invitation link.',
  403: 'You are not authorized to access this invitation.',
  404: 'Invitation not found. The link may be invalid or expired.',
};

/**
 * Accepts a partial payload but not one that isn't an object. That error has no status, so
 * `handleError` reports it as a network error.
 */
function readInvite(payload: unknown): RsvpInviteDetails {
  if (!isRecord(payload)) throw new NoAnswerError();
  const event = asRecord(payload.event);
  const invite = asRecord(payload.invite);
  // The flags are true only for a real `true`; a missing flag or the text "true" counts as false.
  // The earlier answer is read from either spelling of its field.
  return {
    event: {
      id: textOf(event.id),
      name: textOf(event.name),
      venue: textOf(event.venue),
      start_date: textOf(event.start_date),
      description: textOf(event.description),
    },
    invite: { rsvpResponse: firstText(textOf(invite.rsvpResponse), textOf(invite.rsvp_response)) },
    alreadyResponded: payload.alreadyResponded === true,
    ticketIssued: payload.ticketIssued === true,
    eventClosed: payload.eventClosed === true,
    user: { email: textOf(asRecord(payload.user).email) },
  };
}

/**
 * Reads and answers invitations from their links. No session is needed: the link's token identifies
 * the recipient.
 */
export class RSVPService {
  async getInviteDetails(
    eventId: string,
    inviteToken: string,
    userId: string,
  ): Promise<RsvpInviteDetails> {
    try {
      const params = { invite_token: inviteToken, user_id: userId };
      const body = await apiClient.get(path`/api/rsvp/invite/${eventId}`, { params });
      return readInvite(unwrapOrThrow(body));
    } catch (error) {
      // Logged before the conversion, because the new error keeps neither the status nor the code.
      logError(TAG, 'Failed to fetch the invitation', error);
      throw this.handleError(error);
    }
  }

  async submitResponse(payload: RsvpRespondPayload): Promise<RsvpRespondResult> {
    try {
      const body = await apiClient.post('/api/rsvp/respond', payload);
      // Has to come before the result is built, since a body that isn't an acknowledgement must
      // not be returned as a success.
      throwUnlessAcknowledged(body);
      // The message is overwritten with a text, so callers can rely on a string even if the body
      // has none.
      return { ...asRecord(body), message: textOf(asRecord(body).message) };
    } catch (error) {
      logError(TAG, 'Failed to submit the answer', error);
      throw this.handleError(error);
    }
  }

  /** Converts an error into one whose message can be shown. */
  handleError(error: unknown): Error {
    const status = getApiErrorStatus(error);
    if (status === undefined) {
      return new Error('Network error. Please check your connection and try again.');
    }
    // For a 404 without a message in its body, the text of axios, "Request failed with status code
    // 404", is skipped and the user reads "Invitation not found…". A message in the body would win
    // over both.
    const fallback = STATUS_TEXTS[status] ?? 'An unexpected error occurred. Please try again.';
    return new Error(getApiErrorMessage(error, fallback));
  }
}

export const rsvpService = new RSVPService();
