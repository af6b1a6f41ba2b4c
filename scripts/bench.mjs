// `npm run bench`: how long people wait, measured in Chromium against the exported app. Figures to
// compare, no test: nothing fails by the clock. `npm run bench -- WORD` runs only the measures
// whose name or area holds the word; BENCH_RUNS=1 shows quickly that they run.
import { readdirSync } from 'node:fs';
import path from 'node:path';

import { findChromium, installChromium, installPackages } from './install.mjs';
import { finished, run, startSandbox } from './run.mjs';

const AREAS = new URL('../e2e/bench/areas/', import.meta.url);
const RUNS = Number(process.env.BENCH_RUNS ?? 9);

/** A cheap phone computes about four times slower than the machines that apps are written on. */
const DEVICES = { 'this machine': 1, 'a cheap phone': 4 };

async function findMeasures(word) {
  const found = [];
  for (const file of readdirSync(AREAS)) {
    const { measures } = await import(new URL(file, AREAS));
    for (const [name, steps] of Object.entries(measures)) {
      found.push([`${path.parse(file).name}: ${name}`, steps]);
    }
  }
  return found.filter(([name]) => name.toLowerCase().includes(word.toLowerCase()));
}

installPackages();
const word = process.argv.slice(2).join(' ');
const measures = await findMeasures(word);
if (measures.length === 0) {
  console.error(`No measure has "${word}" in its name.`);
  process.exit(1);
}

installChromium();
await finished(run('node', ['scripts/export.mjs'], { stdio: ['ignore', 'ignore', 'inherit'] }));

const { chromium } = await import('@playwright/test');
const sandbox = await startSandbox();
process.on('exit', sandbox.stop);
const browser = await chromium.launch({ executablePath: findChromium() });

async function takeTime({ prepare, measure }, slowdown) {
  // What one run has bought or booked must not be there for the next.
  await fetch(`${sandbox.url}/restart`, { method: 'POST', body: '{}' });
  const context = await browser.newContext({
    baseURL: sandbox.url,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
  });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await prepare?.(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  const duration = await measure(page, devtools);
  await context.close();
  return duration;
}

for (const [name, steps] of measures) {
  console.log(name);
  for (const [device, slowdown] of Object.entries(DEVICES)) {
    const durations = [];
    for (let run = 0; run < RUNS; run += 1) durations.push(await takeTime(steps, slowdown));
    durations.sort((a, b) => a - b);
    const [fastest, median, slowest] = [0, Math.floor(RUNS / 2), RUNS - 1].map((place) =>
      Math.round(durations[place]),
    );
    console.log(`  ${device}: ${median} ms (${fastest} to ${slowest})`);
  }
}

await browser.close();
sandbox.stop();
