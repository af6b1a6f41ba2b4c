/** For lists of cards that can grow long: more rows at once would show as a jerk while they scroll. */
export const LIST_PACE = {
  initialNumToRender: 12,
  maxToRenderPerBatch: 2,
  updateCellsBatchingPeriod: 30,
  windowSize: 5,
  showsVerticalScrollIndicator: false,
};
