import { spawn } from 'node:child_process';
import { once } from 'node:events';

/** Starts the sandbox on a free port, for tests that need real answers. */
export async function startSandbox(): Promise<{ origin: string; stop: () => void }> {
  const env = { ...process.env, SANDBOX_PORT: '0' };
  const sandbox = spawn(process.execPath, ['sandbox/main.ts'], { env });
  const printed = String(await once(sandbox.stdout, 'data'));
  const origin = /http:\/\/localhost:\d+/.exec(printed)?.[0];
  if (origin === undefined) throw new Error(`The sandbox didn't start: ${printed}`);
  return { origin, stop: () => sandbox.kill() };
}
