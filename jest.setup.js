jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

/** Neither the phone's key store nor the browser's database is there: a map serves both. */
jest.mock('./src/platform/secureStore', () => {
  const entries = new Map();
  return {
    secureStore: {
      getItemAsync: async (key) => entries.get(key) ?? null,
      setItemAsync: async (key, value) => void entries.set(key, value),
      deleteItemAsync: async (key) => void entries.delete(key),
    },
  };
});
