export interface DiagnosticsLogEntry {
  /** ISO 8601, UTC. */
  timestamp: string;
  level: 'info' | 'warn' | 'error';
  message: string;
  data?: unknown;
}

const LINK_MARKS = [
  '[InstallReferrer]',
  '[Analytics]',
  'trackInstallReferrer',
  'Deferred deep link',
];
const MAX_MESSAGE = 200;
const SEPARATOR = '='.repeat(43);

export const isLinkEntry = ({ message }: DiagnosticsLogEntry) =>
  LINK_MARKS.some((mark) => message.includes(mark));

export function formatLinkLine({ timestamp, level, message, data }: DiagnosticsLogEntry): string {
  const line = `[${timestamp}] ${level.toUpperCase()}: ${message}`;
  return data === undefined ? line : `${line}\n  Data: ${JSON.stringify(data)}`;
}

export function formatConsoleLine({ timestamp, level, message }: DiagnosticsLogEntry): string {
  const text = message.length > MAX_MESSAGE ? `${message.slice(0, MAX_MESSAGE)}...` : message;
  return `[${timestamp.slice(11, 19)}] ${level.toUpperCase()}: ${text}`;
}

/** A section of the report with its title, followed by an empty line. */
export const section = (title: string, text: string) =>
  `${SEPARATOR}\n${title}\n${SEPARATOR}\n${text}\n`;
