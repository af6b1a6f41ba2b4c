import { randomUUID } from 'node:crypto';

import type { Told } from './festival/cms.ts';

export interface Notice {
  id: string;
  title: string | Told;
  body: string | Told;
  createdAt: string;
  isRead: boolean;
  /**
   * Where a tap on the notice leads: `screen` and `params`, or a `notificationType` with its
   * fields.
   */
  metadata?: Record<string, unknown>;
}

/** The visitors' notices, by visitor id. */
export class Inbox {
  private notices = new Map<string, Notice[]>();
  private now: () => Date;

  constructor(now: () => Date) {
    this.now = now;
  }

  /** Newest first. */
  of = (visitorId: string): Notice[] => this.notices.get(visitorId) ?? [];

  send(visitorId: string, fields: Partial<Notice> & Pick<Notice, 'title' | 'body'>): Notice {
    const createdAt = this.now().toISOString();
    const notice = { id: randomUUID(), createdAt, isRead: false, ...fields };
    this.notices.set(visitorId, [notice, ...this.of(visitorId)]);
    return notice;
  }
}
