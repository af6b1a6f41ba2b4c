import { handleClaimMessage } from '../navigation/claimIntake';
import { openFromMessage, readMessageParams } from '../routing/messageRoutes';
import { asText } from '../utils/text';

/** The data of a tapped push message. It is unchecked: any field can hold anything. */
export type NotificationTapData = Partial<
  Record<
    | 'screen'
    | 'params'
    | 'notificationId'
    | 'messageId'
    | 'notificationType'
    | 'ticketGuid'
    | 'inboxId',
    unknown
  >
>;

/** The same tap can be reported twice, so a second report within this time is ignored. */
const REPEATED_TAP_MS = 5000;
const recentTaps = new Set<string>();

function isRepeat(id: string): boolean {
  if (recentTaps.has(id)) return true;
  recentTaps.add(id);
  setTimeout(() => recentTaps.delete(id), REPEATED_TAP_MS);
  return false;
}

export function handleNotificationNavigation(data: NotificationTapData = {}): void {
  const screen = asText(data.screen);
  if (screen === undefined) return;
  const id = asText(data.notificationId) ?? asText(data.messageId);
  if (id !== undefined && isRepeat(id)) return;

  const params = readMessageParams(data.params);
  if (!handleClaimMessage(data, params)) openFromMessage(screen, params);
}
