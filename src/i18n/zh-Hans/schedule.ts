/**
 * Words the schedule in Simplified Chinese. `day` is only the ordinal prefix that stands before a
 * number.
 */
export const schedule = {
  schedule: '日程',
  allDays: '全部日期',
  selectDay: '选择日期',
  day: '第',
  noEventsFound: '{{day}} 暂无活动',
  noFavouritesYet: '还没有收藏，快去收藏喜欢的活动吧！',
  noFavouritesForDay: '{{day}} 暂无收藏的活动',
  filter: '筛选',
  reset: '重置',
  showOnlyFavourites: '只看收藏',
};
