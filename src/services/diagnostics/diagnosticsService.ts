import * as Application from 'expo-application';
import Constants from 'expo-constants';
import {
  deviceName,
  isDevice,
  manufacturer,
  osName,
  osVersion,
  platformApiLevel,
} from 'expo-device';

import { STORAGE_KEYS } from '../../config/storageKeys';
import { getAppVersion } from '../../platform/appVersion';
import { readInstallReferrer } from '../../platform/installReferrer';
import { InstallReferrerError } from '../../platform/installReferrer.types';
import { storage } from '../../platform/storage';
import { errorFacts, isErrorLike, maskSecrets } from '../../utils/logError';
import type { UnknownRecord } from '../../utils/record';
import {
  type DiagnosticsLogEntry,
  formatConsoleLine,
  formatLinkLine,
  isLinkEntry,
  section,
} from './diagnosticsReport';

const MAX_LOGS = 400;
const CHANNELS = { log: 'info', warn: 'warn', error: 'error', info: 'info' } as const;
type Channel = keyof typeof CHANNELS;

const isoTime = (seconds: number) => new Date(seconds * 1000).toISOString();

/** A replacer for `JSON.stringify`, which sets `this` to the object that holds the value. */
function withoutSecrets(this: UnknownRecord, name: string, value: unknown): unknown {
  if (isErrorLike(this[name])) return errorFacts(this[name]);
  if (typeof value !== 'string') return value;
  return /(token|password)$/i.test(name) ? '***' : maskSecrets(value);
}

/**
 * Prepares a logged value for storage: reduces errors to the facts that may be logged, and masks
 * secrets in strings.
 */
function sanitise(value: unknown): unknown {
  if (typeof value === 'string') return maskSecrets(value);
  if (typeof value !== 'object') return value;
  try {
    return JSON.parse(JSON.stringify(value, withoutSecrets)) as unknown;
  } catch {
    // A value that can't be serialised mustn't fail the whole report.
    return String(value);
  }
}

/** Keeps the latest log lines in memory, and writes the report that users send to support. */
export class DiagnosticsService {
  logs: DiagnosticsLogEntry[] = [];
  readonly maxLogs = MAX_LOGS;
  private readonly originalConsole: Pick<Console, Channel>;

  constructor() {
    const { log, warn, error, info } = console;
    this.originalConsole = { log, warn, error, info };
    this.interceptConsoleLogs();
  }

  interceptConsoleLogs(): void {
    for (const channel of Object.keys(CHANNELS) as Channel[]) {
      const print = this.originalConsole[channel];
      console[channel] = (...values: unknown[]) => {
        const data = values.length > 1 ? values.map(sanitise) : undefined;
        this.addLog(CHANNELS[channel], this.formatLogMessage(values), data);
        print(...values);
      };
    }
  }

  formatLogMessage(values: unknown[]): string {
    return values
      .map(sanitise)
      .map((value) => (typeof value === 'object' && value ? JSON.stringify(value) : String(value)))
      .join(' ');
  }

  addLog(level: DiagnosticsLogEntry['level'], message: string, data?: unknown): void {
    this.logs.push({
      timestamp: new Date().toISOString(),
      level,
      message: maskSecrets(message),
      ...(data === undefined ? {} : { data: sanitise(data) }),
    });
    if (this.logs.length > this.maxLogs) this.logs = this.logs.slice(-this.maxLogs);
  }

  async collectDiagnostics(): Promise<string> {
    try {
      const diagnostics = {
        timestamp: new Date().toISOString(),
        device: this.getDeviceInfo(),
        storage: await this.getStorageState(),
        appInfo: this.getAppInfo(),
        recentLogs: this.logs.slice(-50),
      };
      return JSON.stringify(diagnostics, null, 2);
    } catch {
      return JSON.stringify({ error: 'Failed to collect diagnostics' }, null, 2);
    }
  }

  getDeviceInfo() {
    return {
      platform: 'android',
      platformVersion: platformApiLevel,
      isDevice,
      systemName: osName,
      systemVersion: osVersion,
      deviceName,
      manufacturer: manufacturer ?? 'unknown',
    };
  }

  getAppInfo() {
    return {
      appVersion: getAppVersion(),
      nativeBuildVersion: Application.nativeBuildVersion,
      runtimeVersion: Constants.expoRuntimeVersion,
      appOwnership: Constants.executionEnvironment,
    };
  }

  async getStorageState() {
    try {
      const [checked, destination, clickId, keyStatus] = await Promise.all([
        storage.getItemAsync(STORAGE_KEYS.DEFERRED_LINK_CHECKED),
        storage.getItemAsync(STORAGE_KEYS.DEFERRED_LINK_DESTINATION),
        storage.getItemAsync(STORAGE_KEYS.DUB_CLICK_ID),
        storage.getItemAsync(STORAGE_KEYS.DEVICE_KEY_STATUS),
      ]);
      return {
        deferredLinkChecked: checked ?? 'not set',
        hasDestinationUrl: destination !== null,
        destinationUrlPreview:
          destination === null ? null : `${maskSecrets(destination).slice(0, 80)}...`,
        hasDubClickId: clickId !== null,
        deviceKeyStatus: keyStatus === null ? null : (JSON.parse(keyStatus) as unknown),
      };
    } catch {
      return { error: 'Failed to read storage' };
    }
  }

  async getAndroidDiagnostics() {
    try {
      const referrer = await readInstallReferrer();
      return {
        installReferrerAvailable: true,
        installReferrer: maskSecrets(referrer.installReferrer),
        referrerClickTimestamp: isoTime(referrer.referrerClickTimestampSeconds),
        installBeginTimestamp: isoTime(referrer.installBeginTimestampSeconds),
        googlePlayInstant: referrer.googlePlayInstant,
      };
    } catch (error) {
      return {
        installReferrerAvailable: false,
        error:
          error instanceof InstallReferrerError
            ? { responseCode: error.responseCode, message: error.message }
            : 'Failed to access Install Referrer API',
      };
    }
  }

  async getShareableDiagnostics(): Promise<string> {
    const diagnostics = await this.collectDiagnostics();
    const referrer = await this.getAndroidDiagnostics();
    const linkLines = this.logs.filter(isLinkEntry).slice(-50).map(formatLinkLine);
    const consoleLines = this.logs
      .filter((entry) => !isLinkEntry(entry))
      .slice(-100)
      .map(formatConsoleLine);

    return [
      '',
      section('DEEP LINK DIAGNOSTICS REPORT', `Generated: ${new Date().toISOString()}`),
      diagnostics,
      '',
      section('ANDROID INSTALL REFERRER', JSON.stringify(referrer, null, 2)),
      section(
        `DEEP LINKING SPECIFIC LOGS (Last ${linkLines.length})`,
        linkLines.length > 0 ? linkLines.join('\n') : 'No deep linking logs captured yet',
      ),
      section(
        `RECENT CONSOLE LOGS (Last ${consoleLines.length})`,
        consoleLines.length > 0 ? consoleLines.join('\n') : 'No console logs captured yet',
      ),
      '='.repeat(43),
      '',
    ].join('\n');
  }

  clearLogs(): void {
    this.logs = [];
  }

  restoreConsole(): void {
    Object.assign(console, this.originalConsole);
  }

  getLogCount(): number {
    return this.logs.length;
  }
}

export const diagnosticsService = new DiagnosticsService();
