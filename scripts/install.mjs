// Runs before anything is installed: plain JavaScript for Node.js 20, without packages.
import { execFileSync, spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';

const LOCK = 'package-lock.json';
/** What npm wrote down of its last install here. */
const INSTALLED = 'node_modules/.package-lock.json';
const readPackages = (file) => JSON.parse(readFileSync(file, 'utf8')).packages;

function isComplete() {
  if (!existsSync(INSTALLED)) return false;
  const installed = readPackages(INSTALLED);
  return Object.entries(readPackages(LOCK)).every(
    ([folder, { version, optional }]) =>
      folder === '' || optional || installed[folder]?.version === version,
  );
}

/** Installs what the lock file names, unless it is there already. */
export function installPackages() {
  if (isComplete()) return;
  console.log('Installing the packages. This takes a minute or two …');
  const { status } = spawnSync('npm', ['ci', '--loglevel=error'], { stdio: 'inherit' });
  if (status !== 0) {
    console.error('The packages could not be installed: see above.');
    process.exit(1);
  }
}

const BROWSERS = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
const INSTALLERS = [
  ['apt-get', 'apt-get update -qq && apt-get install -y -qq chromium'],
  ['dnf', 'dnf install -y -q chromium'],
  ['apk', 'apk add -q chromium'],
  ['pacman', 'pacman -Sy --noconfirm chromium'],
];

function find(command) {
  try {
    return execFileSync('sh', ['-c', `command -v ${command}`], { encoding: 'utf8' }).trim();
  } catch {
    return undefined;
  }
}

/** Where the machine's own Chromium or Chrome lies; `CHROMIUM_PATH` names another one. */
export const findChromium = () =>
  process.env.CHROMIUM_PATH ?? BROWSERS.map(find).find((path) => path !== undefined);

/** The journeys need a browser: takes the machine's, or installs one where that can be done. */
export function installChromium() {
  if (findChromium()) return;
  const installer = INSTALLERS.find(([command]) => find(command));
  if (installer) {
    console.log('Installing Chromium …');
    const isRoot = process.getuid?.() === 0;
    spawnSync(
      isRoot ? 'sh' : 'sudo',
      isRoot ? ['-c', installer[1]] : ['-n', 'sh', '-c', installer[1]],
      {
        stdio: ['ignore', 'ignore', 'inherit'],
      },
    );
    if (findChromium()) return;
  }
  console.error(
    'The tests need Chromium or Chrome. Install it with your system’s package manager, or name it in CHROMIUM_PATH.',
  );
  process.exit(1);
}
