// `npm start`: the sandbox and the app in the browser, from nothing. `npm run android` builds the app
// and runs it on a phone or emulator instead. Runs before anything is installed: see install.mjs.
import { existsSync } from 'node:fs';

import { copyFonts } from './copy-fonts.mjs';
import { forwardPort } from './forward-port.mjs';
import { installPackages } from './install.mjs';
import { findPort, run } from './run.mjs';

const onPhone = process.argv.includes('--android');
const children = [];

function stop(code) {
  for (const child of children) child.kill('SIGTERM');
  process.exit(code);
}

/** Starts a part that runs until the end; when one part stops, all do. */
function start(command, args, options) {
  const child = run(command, args, { stdio: ['ignore', 'inherit', 'inherit'], ...options });
  child.on('exit', (code) => stop(code ?? 1));
  children.push(child);
}

async function waitFor(address) {
  for (;;) {
    try {
      return await (await fetch(address)).text();
    } catch {
      await new Promise((resolve) => setTimeout(resolve, 200));
    }
  }
}

process.on('SIGINT', () => stop(0));
process.on('SIGTERM', () => stop(0));
// Whoever ends npm from outside reaches only npm itself.
const parent = process.ppid;
setInterval(() => process.ppid !== parent && stop(0), 1000).unref();

installPackages();
copyFonts();
if (existsSync('.env')) process.loadEnvFile('.env');

const sandboxPort = await findPort(Number(process.env.SANDBOX_PORT ?? 5020));
const appPort = await findPort(Number(process.env.APP_PORT ?? 8081));
const appUrl = `http://localhost:${appPort}`;

const startSandbox = () =>
  start('node', ['sandbox/main.ts'], {
    env: { SANDBOX_PORT: String(sandboxPort), SANDBOX_APP_URL: onPhone ? undefined : appUrl },
  });

const env = {
  // The app asks the sandbox, unless the settings name another back end.
  EXPO_PUBLIC_API_URL: process.env.EXPO_PUBLIC_API_URL || `http://localhost:${sandboxPort}`,
};

if (onPhone) {
  startSandbox();
  start('expo', ['run:android', '--port', String(appPort)], { env, stdio: 'inherit' });
  await forwardPort(sandboxPort);
} else {
  start('expo', ['start', '--web', '--port', String(appPort)], {
    // Else it opens a browser of its choice and downloads a debugger for phones.
    env: { ...env, EXPO_UNSTABLE_HEADLESS: '1', BROWSER: 'none' },
  });
  const page = await waitFor(appUrl);
  // Asked for now, the first bundle is ready when the browser wants it.
  const bundle = /<script src="([^"]+)"/.exec(page)?.[1];
  if (bundle) await waitFor(appUrl + bundle);
  startSandbox();
}
