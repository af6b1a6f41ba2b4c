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
  { name: 'Unit tests', command: 'jest --ci', isRunner: true },
  { name: 'Sandbox tests', command: 'node --test sandbox/**/*.test.ts' },
  { name: 'Android project', command: 'node scripts/check-android-project.mjs' },
  {
    name: 'Android bundle',
    command: `expo export --platform android --output-dir ${ANDROID_BUNDLE}`,
    bundle: `${ANDROID_BUNDLE}/_expo/static/js/android`,
  },
  {
    name: BROWSER_BUILD,
    command: 'node scripts/export.mjs',
    bundle: 'dist/_expo/static/js/web',
  },
];
/** They need the browser build, and the machine for themselves: people don't wait either. */
const JOURNEYS = { name: 'Journeys', command: 'playwright test', isRunner: true };

/** A test runner counts for each of its tests, by its closing lines; any other check for one. */
function tally({ isRunner, output, hasFailed }) {
  if (!isRunner) return { passed: hasFailed ? 0 : 1, failed: hasFailed ? 1 : 0 };
  const summary = /^Tests:.*$/m.exec(output)?.[0] ?? output;
  const last = (word) =>
    Number([...summary.matchAll(new RegExp(`(\\d+) ${word}`, 'g'))].at(-1)?.[1] ?? 0);
  return { passed: last('passed'), failed: Math.max(last('failed'), hasFailed ? 1 : 0) };
}

const sizeOf = (folder) =>
  readdirSync(folder)
    .map((file) => gzipSync(readFileSync(path.join(folder, file))).length)
    .reduce((sum, size) => sum + size, 0);

async function check({ name, command, bundle, isRunner }) {
  const start = Date.now();
  const [tool, ...args] = command.split(' ');
  const child = run(tool, args, { stdio: ['ignore', 'pipe', 'pipe'] });
  let output = '';
  child.stdout.on('data', (text) => (output += text));
  child.stderr.on('data', (text) => (output += text));
  const hasFailed = (await new Promise((resolve) => child.on('close', resolve))) !== 0;

  const seconds = ((Date.now() - start) / 1000).toFixed(0);
  const size = bundle && !hasFailed ? `, ${Math.round(sizeOf(bundle) / 1000)} kB gzipped` : '';
  console.log(`${hasFailed ? '✗' : '✓'} ${name} (${seconds} s${size})`);
  if (hasFailed) console.log(output);
  return { name, hasFailed, ...tally({ isRunner, output, hasFailed }) };
}

installPackages();
installChromium();
copyFonts();

const results = await Promise.all(CHECKS.map(check));
const isBuilt = results.some(({ name, hasFailed }) => name === BROWSER_BUILD && !hasFailed);
if (isBuilt) results.push(await check(JOURNEYS));

const sum = (outcome) => results.reduce((total, result) => total + result[outcome], 0);
console.log(`\n${sum('passed')} passed, ${sum('failed')} failed`);
process.exitCode = sum('failed') === 0 ? 0 : 1;
