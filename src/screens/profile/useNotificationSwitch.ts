import { useRef, useState } from 'react';

import { useOneAtATime } from '../../components/useOneAtATime';
import { useOnScreenFocus } from '../../components/useOnScreenFocus';
import { openAppSettings } from '../../platform/links';
import { pushNotificationService as push } from '../../services/push/pushNotificationService';
import type { SessionUser } from '../../services/session/sessionUser';
import { currentSession, isCurrentSession } from '../../services/session/storedSession';
import { userService } from '../../services/user/userService';
import { logError } from '../../utils/logError';
import { isFilled } from '../../utils/text';
import { useChangeUser } from './useChangeUser';

/** Push messages are on if the account has opted in and the phone allows notifications. */
export function useNotificationSwitch({ _sfId: contactId, notificationOptIn }: SessionUser) {
  const { showChange, storeChange } = useChangeUser();
  const { run } = useOneAtATime();
  /** Undefined until the phone has answered, so that no warning flashes up before. */
  const [isPermitted, setPermitted] = useState<boolean>();
  /** True once the user must allow notifications in the phone's settings. */
  const awaitsSettings = useRef(false);

  async function sendOptIn(id: string, optIn: boolean, session: number) {
    if (!isCurrentSession(session)) return;
    await userService.updateNotificationOptIn(id, optIn);
    // The back end has the new value. If storing it on the phone fails, the next session check
    // repairs that.
    await storeChange({ notificationOptIn: optIn }).catch((error: unknown) =>
      logError('[Profile] Failed to store the opt-in:', error),
    );
  }

  /** Returns false if the phone provides no push token. */
  async function enable(id: string): Promise<boolean> {
    const session = currentSession();
    const token = await push.getFCMToken();
    if (token === null || !isCurrentSession(session)) return false;
    await push.registerTokenOnBackend(token);
    await sendOptIn(id, true, session);
    return true;
  }

  function waitForSettings() {
    awaitsSettings.current = true;
    push.markPendingSettingsEnable();
    setPermitted(false);
  }

  async function switchOn(id: string) {
    if (awaitsSettings.current || (await push.isPermissionDenied())) {
      waitForSettings();
      return openAppSettings();
    }
    showChange({ notificationOptIn: true });
    if (await enable(id)) return setPermitted(true);
    waitForSettings();
    showChange({ notificationOptIn });
  }

  async function switchOff(id: string) {
    const session = currentSession();
    showChange({ notificationOptIn: false });
    await push.unregisterToken();
    await sendOptIn(id, false, session);
  }

  const toggle = (isOn: boolean) =>
    run(async () => {
      if (!isFilled(contactId)) return;
      try {
        await (isOn ? switchOn(contactId) : switchOff(contactId));
      } catch (error) {
        logError('[Profile] Notification toggle failed:', error);
        showChange({ notificationOptIn });
      }
    });

  const readPermission = () =>
    push.checkPermissionStatus().then((answer) => {
      setPermitted(answer);
      return answer;
    });

  async function recheckNotificationPermission() {
    if (!(await readPermission()) || !awaitsSettings.current || !isFilled(contactId)) return;
    awaitsSettings.current = false;
    // A failure is ignored: the switch stays off.
    await enable(contactId).catch(() => undefined);
  }

  useOnScreenFocus(() => void recheckNotificationPermission());

  return {
    isOn: notificationOptIn === true && isPermitted === true,
    isBlocked: isPermitted === false,
    toggle,
    readPermission,
    /** On return from the settings with the permission, the app turns push messages on. */
    openSettings() {
      push.markPendingSettingsEnable();
      openAppSettings().catch((error: unknown) =>
        logError('[Profile] Failed to open the settings:', error),
      );
    },
  };
}

export type NotificationSwitch = ReturnType<typeof useNotificationSwitch>;
