jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

require('react-native-gesture-handler/jestSetup');

jest.mock('./src/platform/photos', () => require('./src/testing/fakePhotos'));

jest.mock('./src/platform/selfieFolder', () => require('./src/testing/fakeSelfieFolder'));

/** A camera that sees nobody. */
jest.mock('./src/platform/selfieCamera', () => ({
  findSelfieCamera: async () => ({ kind: 'ready', FaceCamera: () => null }),
}));

/** Neither the phone's key store nor the browser's database is there: a map serves both. */
jest.mock('./src/platform/secureStore', () => {
  const entries = new Map();
  const checked = (key) => {
    if (!/^[\w.-]+$/.test(key))
      throw new Error(`The phone's secure store refuses the key "${key}"`);
    return key;
  };
  return {
    secureStore: {
      getItemAsync: async (key) => entries.get(checked(key)) ?? null,
      setItemAsync: async (key, value) => void entries.set(checked(key), value),
      deleteItemAsync: async (key) => void entries.delete(checked(key)),
    },
  };
});

/** Nor is the phone's key hardware: keys of Node serve. */
jest.mock('./src/platform/deviceKey', () => {
  const { generateKeyPairSync, sign } = require('node:crypto');
  const keys = new Map();
  return {
    deviceKeys: {
      keyExists: async (alias) => keys.has(alias),
      isSecureElementAvailable: async () => true,
      generateKeyPair: async (keyAlias) => {
        const { privateKey, publicKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
        keys.set(keyAlias, privateKey);
        const spki = publicKey.export({ type: 'spki', format: 'der' });
        return { publicKey: spki.toString('base64'), keyAlias, isHardwareBacked: true };
      },
      sign: async (text, alias) => {
        if (!keys.has(alias)) throw new Error('There is no device key');
        const signature = sign('sha256', Buffer.from(text), keys.get(alias));
        return { signature: signature.toString('base64') };
      },
      deleteKey: async (alias) => keys.delete(alias),
    },
  };
});

/** Tests of the services run without a page. */
jest.mock('./src/platform/pageLanguage', () => ({ setPageLanguage: () => undefined }));

/** The payment provider's module is native too. */
jest.mock('airwallex-payment-react-native', () => ({
  initialize: jest.fn(),
  presentEntirePaymentFlow: jest.fn(),
}));

/** There is no camera: it counts as permitted, and `fireEvent(camera, 'scan', text)` reads a code. */
jest.mock('./src/platform/cameraPermission', () => ({
  useCameraPermission: () => ({ status: 'granted', request() {}, openSettings: async () => true }),
}));
jest.mock('./src/platform/QrCamera', () => ({
  QrCamera: (props) =>
    require('react').createElement(require('react-native').View, { ...props, testID: 'qr-camera' }),
}));

/** Nor is there a web view. */
jest.mock('./src/platform/ChartFrame', () => ({
  ChartFrame: (props) =>
    require('react').createElement(require('react-native').View, {
      ...props,
      testID: 'chart-frame',
    }),
}));

/** The notification library throws when it is loaded without a phone. This is a build without push. */
jest.mock('./src/platform/push', () => ({
  push: {
    isConfigured: () => false,
    getPermission: async () => 'undetermined',
    requestPermission: async () => 'undetermined',
    getToken: async () => 'this-phone',
    deleteToken: async () => undefined,
    watchToken: () => () => undefined,
    watchMessages: () => () => undefined,
    showNotice: async () => undefined,
    presentOwnNotices: () => undefined,
    watchTaps: () => () => undefined,
    setBadge: async () => undefined,
  },
}));

/** The network never changes. */
jest.mock('./src/platform/network', () => ({ watchNetwork: jest.fn(() => () => undefined) }));

/** No link waits. */
jest.mock('./src/platform/incomingLinks', () => ({
  getWaitingLink: jest.fn(() => null),
  clearWaitingLink: jest.fn(),
  watchLinks: () => () => undefined,
}));
