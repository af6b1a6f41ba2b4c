test('a hosted CMS project needs no addresses of its own', () => {
  process.env.EXPO_PUBLIC_CMS_PROJECT_ID = 'ab12';
  const { ENV } = jest.requireActual<typeof import('./env')>('./env');
  delete process.env.EXPO_PUBLIC_CMS_PROJECT_ID;
  expect([ENV.CMS_API_URL, ENV.CMS_CDN_URL, ENV.CMS_IMAGE_URL]).toEqual([
    'https://ab12.api.sanity.io',
    'https://ab12.apicdn.sanity.io',
    'https://cdn.sanity.io',
  ]);
});

test('seats are off outside the sandbox until there is a key', () => {
  jest.resetModules();
  process.env.EXPO_PUBLIC_ENVIRONMENT = 'production';
  const { ENV } = jest.requireActual<typeof import('./env')>('./env');
  delete process.env.EXPO_PUBLIC_ENVIRONMENT;
  expect(ENV.SEATSIO_WORKSPACE_KEY).toBe('');
});
