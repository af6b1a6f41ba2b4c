import * as Notifications from 'expo-notifications';

jest.mock('expo-notifications', () => {
  const listen = () => jest.fn(() => ({ remove() {} }));
  return {
    addNotificationReceivedListener: listen(),
    addNotificationResponseReceivedListener: listen(),
    getLastNotificationResponse: jest.fn(),
    clearLastNotificationResponse: jest.fn(),
    setNotificationHandler: jest.fn(),
  };
});

const { push } = jest.requireActual<typeof import('./push')>('./push');
const library = jest.mocked(Notifications);

const notificationBy = (type: string) =>
  ({
    request: { identifier: 'm1', trigger: { type }, content: { data: { screen: 'FAQ' } } },
  }) as unknown as Notifications.Notification;

it.each([
  ['push', true],
  ['timeInterval', false],
])('either reports or shows what comes by %s, never both', async (type, isReported) => {
  const report = jest.fn();
  push.watchMessages(report);
  push.presentOwnNotices();
  library.addNotificationReceivedListener.mock.lastCall?.[0](notificationBy(type));
  const handler = library.setNotificationHandler.mock.lastCall?.[0];

  const message = { title: '', body: '', data: { screen: 'FAQ' } };
  expect(report.mock.calls).toEqual(isReported ? [[message]] : []);
  expect(await handler?.handleNotification(notificationBy(type))).toMatchObject({
    shouldShowBanner: !isReported,
  });
});

it('reports the tap that started the app to the first listener', () => {
  const notification = notificationBy('push');
  library.getLastNotificationResponse.mockReturnValue({ notification, actionIdentifier: '' });
  library.clearLastNotificationResponse.mockImplementation(() => {
    library.getLastNotificationResponse.mockReturnValue(null);
  });
  const report = jest.fn();
  push.watchTaps(report)();
  push.watchTaps(report)();
  expect(report.mock.calls).toEqual([[{ messageId: 'm1', screen: 'FAQ' }]]);
});
