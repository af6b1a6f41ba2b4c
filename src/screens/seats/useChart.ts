import { useRef, useState } from 'react';

import type { ChartHandle } from '../../platform/SeatChart';
import {
  readSeatMapCategories,
  readSeatsioObject,
  settleChartCall,
  type SeatMapCategory,
} from '../../services/seats/seatMapReaders';

/** Calls to the latest rendered chart. They never reject; a failure returns nothing. */
export function useChart() {
  const handle = useRef<ChartHandle>(null);
  const [categories, setCategories] = useState<SeatMapCategory[]>([]);

  const ask = async (call: (chart: ChartHandle) => Promise<unknown>) =>
    handle.current && settleChartCall(call(handle.current)).catch(() => null);

  return {
    categories,
    keep: (chart: ChartHandle) => {
      handle.current = chart;
    },
    loadCategories: async () =>
      setCategories(readSeatMapCategories(await ask((chart) => chart.listCategories()))),
    findCategory: async (label: string) =>
      readSeatsioObject(await ask((chart) => chart.findObject(label)))?.categoryKey,
    deselect: (...labels: string[]) =>
      void handle.current?.deselectObjects(labels).catch(() => undefined),
  };
}
