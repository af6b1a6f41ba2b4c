// `npm test`: everything that must hold, from nothing. Runs before anything is installed: see
// install.mjs.
import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';

import { copyFonts } from './copy-fonts.mjs';
import { installChromium, installPackages } from './install.mjs';
import { run } from './run.mjs';

const ANDROID_BUNDLE = '.expo/android-bundle';
const BROWSER_BUILD = 'Browser build';

/** They touch nothing of each other's and run side by side. */
const CHECKS = [
  { name: 'Types, browser', command: 'tsc' },
  { name: 'Types, phone', command: 'tsc -p tsconfig.phone.json' },
  { name: 'Types, sandbox', command: 'tsc -p sandbox' },
  { name: 'Lint', command: 'eslint . --max-warnings 0' },
  { name: 'Format', command: 'prettier --check --log-level warn .' },
  {
    name: 'Unit tests',
    command: 'jest --ci',
    passed: /^Tests:.*?(\d+) passed/m,
    failed: /^Tests:.*?(\d+) failed/m,
  },
  {
    name: 'Sandbox tests',
    command: 'node --test --test-reporter=tap sandbox/**/*.test.ts',
    passed: /^# pass (\d+)/m,
    failed: /^# fail (\d+)/m,
  },
  { name: 'Android project', command: 'node scripts/check-android-project.mjs' },
  {
    name: 'Android bundle',
    // As it is released: without `--source-maps` the bytecode keeps its debug tables.
    command: `expo export --platform android --source-maps --output-dir ${ANDROID_BUNDLE}`,
    bundle: `${ANDROID_BUNDLE}/_expo/static/js/android`,
  },
  {
    name: BROWSER_BUILD,
    command: 'node scripts/export.mjs',
    bundle: 'dist/_expo/static/js/web',
  },
];
/** They need the browser build, and the machine for themselves: people don't wait either. */
const JOURNEYS = {
  name: 'Journeys',
  command: 'playwright test',
  passed: /^ +(\d+) passed/m,
  failed: /^ +(\d+) failed/m,
};

const sizeOf = (folder) =>
  readdirSync(folder)
    .filter((file) => /\.(hbc|js)$/.test(file))
    .map((file) => gzipSync(readFileSync(path.join(folder, file))).length)
    .reduce((sum, size) => sum + size, 0);

/** A test runner says in its closing lines how many tests it ran; any other check counts for one. */
async function check({ name, command, bundle, passed, failed }) {
  const start = Date.now();
  const [tool, ...args] = command.split(' ');
  const child = run(tool, args, {
    stdio: ['ignore', 'pipe', 'pipe'],
    // Settings of this machine have no say in it.
    env: { EXPO_NO_DOTENV: '1' },
  });
  let output = '';
  child.stdout.on('data', (text) => (output += text));
  child.stderr.on('data', (text) => (output += text));
  const hasFailed = (await new Promise((resolve) => child.on('close', resolve))) !== 0;

  const seconds = ((Date.now() - start) / 1000).toFixed(0);
  const size = bundle && !hasFailed ? `, ${Math.round(sizeOf(bundle) / 1000)} kB gzipped` : '';
  console.log(`${hasFailed ? '✗' : '✓'} ${name} (${seconds} s${size})`);
  if (hasFailed) console.log(output);
  const count = (pattern) => Number(pattern?.exec(output)?.[1] ?? 0);
  return {
    name,
    passed: passed ? count(passed) : Number(!hasFailed),
    failed: Math.max(count(failed), Number(hasFailed)),
  };
}

installPackages();
installChromium();
copyFonts();

const results = await Promise.all(CHECKS.map(check));
const isBuilt = results.some(({ name, failed }) => name === BROWSER_BUILD && failed === 0);
if (isBuilt) results.push(await check(JOURNEYS));

const sum = (outcome) => results.reduce((total, result) => total + result[outcome], 0);
console.log(`\n${sum('passed')} passed, ${sum('failed')} failed`);
process.exitCode = sum('failed') === 0 ? 0 : 1;
