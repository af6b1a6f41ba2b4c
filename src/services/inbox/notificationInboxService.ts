/*
 * Loads the inbox page by page, counts the unread notices and marks them as read through the API
 * client. Answers are treated as unknown values. If the list or the unread count itself is
 * unusable, the call throws, while a faulty row or field is dropped or replaced, so one bad notice
 * doesn't cost the user the whole page.
 */
import { PUSH_NOTIFICATION_CONFIG } from '../../config/constants';
import type { LanguageCode } from '../../i18n/i18n';
import { path } from '../../utils/path';
import { asRecord, isRecord, type UnknownRecord } from '../../utils/record';
import { asText, textOf } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { throwIfRefused } from '../api/envelope';
import { NoAnswerError } from '../api/errors';

const { INBOX_ENDPOINT, INBOX_READ_ALL_ENDPOINT, INBOX_UNREAD_COUNT_ENDPOINT } =
  PUSH_NOTIFICATION_CONFIG;

export const INBOX_PAGE_SIZE = 20;

export interface InboxNotification {
  id: string;
  title: string;
  body: string;
  createdAt: string;
  isRead: boolean;
  /**
   * The notice's target and its rich content. These fields are unchecked, so each is validated
   * where it is used.
   */
  metadata?: UnknownRecord;
}

export interface InboxPage {
  notifications: InboxNotification[];
  /** The number of notices on all pages. */
  total: number;
}

/**
 * Number.isInteger refuses text, NaN and fractions, so "3" and 2.5 are no counts, but 0 is one.
 */
const isCount = (value: unknown): value is number => Number.isInteger(value) && Number(value) >= 0;

/**
 * Returns a list so that flatMap can drop a row: without an id it gives [], since markAsRead
 * couldn't address it. A page may therefore hold fewer notices than the limit.
 */
function readNotification(row: unknown): InboxNotification[] {
  const { id, title, body, createdAt, isRead, metadata } = asRecord(row);
  if (textOf(id) === '') return [];
  return [
    {
      id: textOf(id),
      title: textOf(title),
      body: asText(body) ?? '',
      createdAt: textOf(createdAt),
      isRead: isRead === true,
      metadata: isRecord(metadata) ? metadata : undefined,
    },
  ];
}

/** The user's inbox. These endpoints answer without an envelope. */
export class NotificationInboxService {
  async fetchInbox(lang: LanguageCode, page = 1, limit = INBOX_PAGE_SIZE): Promise<InboxPage> {
    const answer = await apiClient.get(INBOX_ENDPOINT, { params: { lang, page, limit } });
    const { notifications, total } = asRecord(answer);
    // Throwing keeps a malformed answer from looking like an empty inbox.
    if (!Array.isArray(notifications)) throw new NoAnswerError();
    return {
      notifications: notifications.flatMap(readNotification),
      total: isCount(total) ? total : 0,
    };
  }

  async markAsRead(id: string): Promise<void> {
    throwIfRefused(await apiClient.patch(INBOX_ENDPOINT + path`/${id}/read`));
  }

  async markAllAsRead(): Promise<void> {
    throwIfRefused(await apiClient.patch(INBOX_READ_ALL_ENDPOINT));
  }

  async fetchUnreadCount(): Promise<number> {
    const { unreadCount } = asRecord(await apiClient.get(INBOX_UNREAD_COUNT_ENDPOINT));
    // A count of 0 is returned as it is; only an unusable value throws, so it can't pass for
    // "nothing unread".
    if (!isCount(unreadCount)) throw new NoAnswerError();
    return unreadCount;
  }
}

export const notificationInboxService = new NotificationInboxService();
