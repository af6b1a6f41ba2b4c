import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import path from 'node:path';

/** Commands run on the Node.js and the tools that the project pins, whatever the machine has. */
export const TOOLS = path.resolve('node_modules/.bin');

export const run = (command, args, { env, ...options } = {}) =>
  spawn(path.join(TOOLS, command), args, {
    env: {
      ...process.env,
      EXPO_NO_TELEMETRY: '1',
      EXPO_OFFLINE: '1',
      ...env,
      PATH: TOOLS + path.delimiter + process.env.PATH,
    },
    ...options,
  });

/** The wanted port, or a free one when it is taken. */
export const findPort = (wanted) =>
  new Promise((resolve, reject) => {
    const server = createServer();
    server.once('error', (error) =>
      error.code === 'EADDRINUSE' && wanted !== 0 ? resolve(findPort(0)) : reject(error),
    );
    server.listen(wanted, () => {
      const { port } = server.address();
      server.close(() => resolve(port));
    });
  });

/** Waits until a command has ended well; rejects when it failed. */
export const finished = (child) =>
  new Promise((resolve, reject) => {
    child.on('error', reject);
    child.on('exit', (code) =>
      code === 0 ? resolve() : reject(new Error(`${child.spawnargs.join(' ')} failed`)),
    );
  });

/** A sandbox on a free port, which serves the exported app too. */
export async function startSandbox() {
  const server = run('node', ['sandbox/main.ts'], {
    env: { SANDBOX_PORT: '0', SANDBOX_APP_URL: undefined },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  const url = await new Promise((resolve, reject) => {
    let printed = '';
    server.stdout.on('data', (text) => {
      printed += text;
      const address = /http:\/\/localhost:\d+/.exec(printed);
      if (address) resolve(address[0]);
    });
    server.once('exit', () => reject(new Error('The sandbox ended before it began')));
  });
  return { url, stop: () => server.kill() };
}
