import { act, renderHook, waitFor } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import { apiClient } from '../services/api/apiClient';
import { pushNotificationService } from '../services/push/pushNotificationService';
import { answerWith } from '../testing/fakeBackEnd';
import { MEI, TestProviders } from '../testing/renderScreen';
import { usePushReactions } from './usePushReactions';

it('opts the account in when the visitor comes back from allowing notifications', async () => {
  const listen = jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove() {} });
  const change = (state: AppStateStatus) =>
    act(async () => listen.mock.calls.forEach(([, listener]) => listener(state)));
  const on = { permissionGranted: true, tokenRegistered: true };
  const sync = jest.spyOn(pushNotificationService, 'syncPushToken').mockResolvedValue(on);
  const sent = answerWith(apiClient, () => ({ body: { success: true, unreadCount: 1 } }));
  const user = { ...MEI, _sfId: 'c1', notificationOptIn: false };
  const storeUser = jest.fn(async () => undefined);
  await renderHook(usePushReactions, {
    wrapper: (props) => <TestProviders user={user} session={{ storeUser }} {...props} />,
  });

  sync.mockResolvedValue({ ...on, enabledFromSettings: true });
  await change('background');
  expect(sync).toHaveBeenCalledTimes(1);
  await change('active');
  await waitFor(() => expect(storeUser).toHaveBeenCalledWith({ ...user, notificationOptIn: true }));
  expect(sent.map(({ url }) => url.split('/').at(-1)).sort()).toEqual([
    'notification-opt-in',
    'unread-count',
    'unread-count',
  ]);
});
