/*
 * Starts the sandbox server, then prints where to open it and how to sign in.
 */
import { existsSync } from 'node:fs';

import { EXPORTED_APP, startSandbox } from './server.ts';
import { readyMadeVisitor } from './visitors.ts';

/**
 * With 0, the system picks a free port, so the addresses below use the returned `url` instead.
 */
const port = Number(process.env.SANDBOX_PORT ?? 5020);
/** The app's address, if this server doesn't serve it. */
const appUrl = process.env.SANDBOX_APP_URL;

const { url } = await startSandbox(port, { log: (line) => console.log(line), appUrl }).catch(
  (error: NodeJS.ErrnoException) => {
    console.error(
      error.code === 'EADDRINUSE'
        ? `Port ${port} is taken. Set SANDBOX_PORT to a free one, or to 0 for any.`
        : error,
    );
    // `exit` never returns, so `url` is always set below.
    process.exit(1);
  },
);

const addresses = [
  ['Open the app', appUrl ?? (existsSync(EXPORTED_APP) ? url : undefined)],
  ['Account', `${readyMadeVisitor.email}, password ${readyMadeVisitor.password}`],
  ['', 'Enter the address, then choose "Password Sign In"'],
  ['Codes and links', `${url}/outbox`],
  ['Gate, cards, more', `${url}/sandbox`],
  ['Back end and CMS', url],
] as const;
/**
 * Drops the app's line if nothing serves it. The longest name has 17 characters, so 19 leaves two
 * spaces.
 */
const lines = addresses
  .filter(([, address]) => address !== undefined)
  .map(([name, address]) => `  ${name.padEnd(19)}${address}`);
console.log(`\n${lines.join('\n')}\n`);
