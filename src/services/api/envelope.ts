import { isRecord } from '../../utils/record';

/** What the back end wraps its answers in. Some endpoints send the payload bare. */
export interface ApiEnvelope<T = unknown> {
  success?: boolean;
  data?: T;
  message?: string;
  code?: string;
  error?: string | { code?: string; message?: string; details?: unknown };
}

/** The payload of an answer: its `data`, else the answer itself. */
export const unwrap = (body: unknown): unknown =>
  isRecord(body) && body.data !== undefined && body.data !== null ? body.data : body;
