import { useRef, useState } from 'react';

import { genIdempotencyKey } from '../utils/genIdempotencyKey';
import { asRecord, type UnknownRecord } from '../utils/record';
import { ChartFrame } from './ChartFrame';
import type { ChartFrameHandle } from './ChartFrame.types';
import { seatChartPage, type SeatChartSettings } from './seatChartPage';

/** The calls to a rendered chart. Their promises may never settle. */
export interface ChartHandle {
  listCategories(): Promise<unknown>;
  findObject(label: string): Promise<unknown>;
  deselectObjects(labels: string[]): Promise<unknown>;
}

export interface SeatChartProps {
  /** Only read when the chart mounts: changed settings need another `key`. */
  settings: SeatChartSettings;
  label: string;
  onRendered: (chart: ChartHandle) => void;
  onSelected: (object: unknown) => void;
  onDeselected: (object: unknown) => void;
  onGone: () => void;
}

function readMessage(text: string): UnknownRecord {
  try {
    return asRecord(JSON.parse(text));
  } catch {
    return {};
  }
}

/** The seat-map vendor's chart, in a sandboxed page. */
export function SeatChart({ settings, label, onGone, ...events }: SeatChartProps) {
  // `Math.random` is good enough for this token: frames inside the page can't see any other number
  // from it.
  const [token] = useState(genIdempotencyKey);
  const [html] = useState(() => seatChartPage(settings, token));
  const frame = useRef<ChartFrameHandle>(null);
  /** The callback of each pending call. Its index is the call's id. */
  const pendingCalls = useRef<((answer: UnknownRecord) => void)[]>([]);

  const call = (name: keyof ChartHandle, argument?: unknown) =>
    new Promise((resolve, reject) => {
      const fail = () => reject(new Error(`The seat map failed at ${name}`));
      if (!frame.current) return fail();
      const id = pendingCalls.current.length;
      pendingCalls.current.push(({ hasFailed, value }) =>
        hasFailed === true ? fail() : resolve(value),
      );
      frame.current.post(JSON.stringify({ token, id, name, argument }));
    });

  function receive(text: string) {
    const message = readMessage(text);
    if (message.token !== token) return;
    if (typeof message.id === 'number') pendingCalls.current[message.id]?.(message);
    if (message.event === 'selected') events.onSelected(message.value);
    if (message.event === 'deselected') events.onDeselected(message.value);
    if (message.event === 'rendered') {
      events.onRendered({
        listCategories: () => call('listCategories'),
        findObject: (seat) => call('findObject', seat),
        deselectObjects: (seats) => call('deselectObjects', seats),
      });
    }
  }

  return <ChartFrame ref={frame} html={html} label={label} onMessage={receive} onGone={onGone} />;
}
