/**
 * Words the schedule in Traditional Chinese. `day` is only the ordinal prefix that stands before a
 * number.
 */
export const schedule = {
  schedule: '日程',
  allDays: '所有日子',
  selectDay: '選擇日子',
  day: '第',
  noEventsFound: '{{day}} 沒有活動',
  noFavouritesYet: '暫無收藏。將活動加入收藏吧！',
  noFavouritesForDay: '{{day}} 沒有已收藏的活動',
  filter: '篩選',
  reset: '重設',
  showOnlyFavourites: '只顯示收藏',
};
