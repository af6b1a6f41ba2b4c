/** The whole app keeps the festival's time; helpers that must hold elsewhere set a zone themselves. */
process.env.TZ = 'Asia/Hong_Kong';

/** What comes as ES modules only has to be turned too, beside what the preset names. */
const [untouched, ...others] = require('jest-expo/jest-preset').transformIgnorePatterns;
const transformIgnorePatterns = [
  untouched.replace('(?!(', '(?!(@sanity|@portabletext|'),
  ...others,
];

/** Each platform takes its own file of a facility: `deviceKey.ts` or `deviceKey.web.ts`. */
const project = (platform, options) => ({
  displayName: platform,
  preset: `jest-expo/${platform}`,
  roots: ['<rootDir>/src'],
  setupFilesAfterEnv: ['<rootDir>/jest.setup.js'],
  transformIgnorePatterns,
  ...options,
});

module.exports = {
  // The toolkit loads its parts when a test first draws them, and an empty cache has them turned then.
  testTimeout: 60_000,
  projects: [
    project('android', {
      testMatch: ['**/*.test.ts', '**/*.test.tsx'],
      testPathIgnorePatterns: ['\\.web\\.test\\.'],
    }),
    // The testing library draws screens as a phone does: a `.test.tsx` runs there alone.
    project('web', { testMatch: ['**/*.test.ts', '**/*.web.test.tsx'] }),
  ],
};
