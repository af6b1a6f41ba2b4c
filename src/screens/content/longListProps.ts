/** `FlatList` settings for long lists of cards. Larger batches would make scrolling stutter. */
export const LONG_LIST_PROPS = {
  initialNumToRender: 12,
  maxToRenderPerBatch: 2,
  updateCellsBatchingPeriod: 30,
  windowSize: 5,
  showsVerticalScrollIndicator: false,
};
