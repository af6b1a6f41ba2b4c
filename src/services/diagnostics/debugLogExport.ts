import * as Application from 'expo-application';
import * as Device from 'expo-device';

import { ENV } from '../../config/env';
import { getAppVersion } from '../../platform/appVersion';
import type { DiagnosticsLogEntry } from './diagnosticsReport';
import { diagnosticsService } from './diagnosticsService';

const RULE = '='.repeat(58);
const MAX_DATA = 500;

/** The export is currently disabled in all builds. */
export const isDebugExportEnabled = (): boolean => false;

function formatEntry({ timestamp, level, message, data }: DiagnosticsLogEntry): string {
  const line = `[${timestamp.slice(11, 23)}] ${level.toUpperCase().padEnd(5)} ${message}`;
  if (data === undefined) return line;
  return `${line}\n       DATA: ${JSON.stringify(data, null, 2).slice(0, MAX_DATA)}`;
}

/** The log of the last minutes, with a header about the app. */
export function getRecentLogs(minutes = 5): string {
  const { logs } = diagnosticsService;
  if (logs.length === 0) return 'No logs captured.';
  const start = new Date(Date.now() - minutes * 60_000).toISOString();
  const recent = logs.filter(({ timestamp }) => timestamp >= start);
  if (recent.length === 0) {
    return `No logs in the last ${minutes} minutes. Total captured: ${logs.length}`;
  }

  return [
    RULE,
    '  VELTRIM MOBILE APP - DEBUG LOG EXPORT',
    RULE,
    `  Generated:    ${new Date().toISOString()}`,
    `  Platform:     android ${Device.platformApiLevel ?? 'unknown'}`,
    `  App Version:  ${getAppVersion()}`,
    `  Environment:  ${ENV.ENVIRONMENT}`,
    `  Build:        ${Application.nativeBuildVersion ?? 'unknown'}`,
    `  BFF URL:      ${ENV.API_URL}`,
    `  Dub Domain:   ${ENV.SHORT_LINK_DOMAIN}`,
    `  Log Window:   Last ${minutes} minutes`,
    `  Log Count:    ${recent.length} (of ${logs.length} total)`,
    RULE,
    ...recent.map(formatEntry),
  ].join('\n');
}
