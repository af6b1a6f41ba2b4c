/**
 * Labels event lists and event details in Traditional Chinese.
 */
export const events = {
  title: '活動',
  noEvents: '暫無活動',
  viewDetails: '查看詳情',
  bookNow: '立即預約',
  eventDetails: '活動詳情',
  date: '日期',
  time: '時間',
  location: '地點',
  description: '簡介',
};
