import { act, screen } from '@testing-library/react-native';
import { createElement } from 'react';
import { View } from 'react-native';

import type { SeatChartProps } from '../platform/SeatChart';

/**
 * Replaces `platform/SeatChart`: the test calls its props. Seats of row 2 are in the category
 * "tea", all others in "supper".
 */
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
