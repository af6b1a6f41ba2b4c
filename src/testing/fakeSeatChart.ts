import { act, screen } from '@testing-library/react-native';
import { createElement } from 'react';
import { View } from 'react-native';

import type { SeatChartProps } from '../platform/SeatChart';

/** In place of `platform/SeatChart`: the test plays the chart. Row 2 is tea, all others supper. */
export const SeatChart = (props: SeatChartProps) =>
  createElement(View, { ...props, testID: 'seat-chart' });

export const shownChart = () => screen.getByTestId('seat-chart').props as SeatChartProps;

function objectOf(label: string) {
  const [parent, own] = label.split('-');
  return { label, labels: { parent, own }, category: { key: parent === '2' ? 'tea' : 'supper' } };
}

export async function renderChart({ findsSeats = true } = {}) {
  const chart = {
    listCategories: async () => [{ key: 'supper', label: 'Supper' }],
    findObject: async (label: string) =>
      findsSeats ? objectOf(label) : Promise.reject(new Error()),
    deselectObjects: jest.fn(async () => undefined),
  };
  await screen.findByTestId('seat-chart');
  await act(async () => shownChart().onRendered(chart));
  return chart;
}

export const tapSeat = (label: string) => act(() => shownChart().onSelected(objectOf(label)));
