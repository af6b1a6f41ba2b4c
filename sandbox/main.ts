import { startSandbox } from './server.ts';
import { readyMadeVisitor } from './visitors.ts';

const port = Number(process.env.SANDBOX_PORT ?? 5020);
const sandbox = await startSandbox(port, {
  log: (line) => console.log(line),
  appUrl: process.env.SANDBOX_APP_URL,
}).catch((error: NodeJS.ErrnoException) => {
  console.error(
    error.code === 'EADDRINUSE'
      ? `Port ${port} is taken. Set SANDBOX_PORT to a free one, or to 0 for any.`
      : error,
  );
  process.exit(1);
});

console.log(
  `Back end and CMS: ${sandbox.url}  (codes and links it "sends": ${sandbox.url}/outbox)`,
);
console.log(`Ready-made account: ${readyMadeVisitor.email}, password ${readyMadeVisitor.password}`);
