import { ENV } from '../../config/env';

/** The seat-map vendor's regions, one of which holds the workspace. */
const REGIONS = ['eu', 'na', 'sa', 'oc'] as const;

export type SeatsioRegion = (typeof REGIONS)[number];

export const DEFAULT_SEATSIO_REGION: SeatsioRegion = 'oc';

export interface SeatMapConfig {
  /** The public key of the workspace. */
  publicKey: string;
  region: SeatsioRegion;
}

export function toSeatsioRegion(value: unknown): SeatsioRegion | undefined {
  const code = typeof value === 'string' ? value.trim().toLowerCase() : undefined;
  return REGIONS.find((region) => region === code);
}

/** Null if no workspace is configured, which disables all seat features. */
export function getSeatsioConfig(): SeatMapConfig | null {
  const publicKey = ENV.SEATSIO_WORKSPACE_KEY.trim();
  if (publicKey === '') return null;
  return { publicKey, region: toSeatsioRegion(ENV.SEATSIO_REGION) ?? DEFAULT_SEATSIO_REGION };
}

export const areSeatMapsEnabled = (): boolean => getSeatsioConfig() !== null;

export const chartScriptUrl = (region: SeatsioRegion): string =>
  ENV.SEATSIO_SCRIPT_URL.replace('{region}', region);
