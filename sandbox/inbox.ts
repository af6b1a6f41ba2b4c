import { randomUUID } from 'node:crypto';

import type { Told } from './festival/cms.ts';

export interface Notice {
  id: string;
  title: string | Told;
  body: string | Told;
  createdAt: string;
  isRead: boolean;
  /** Where a tap leads: `screen` and `params`, or `notificationType` with what that type needs. */
  metadata?: Record<string, unknown>;
}

/** Everybody's notices, by the visitor's id. */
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
