/**
 * Labels event lists and event details in Simplified Chinese.
 */
export const events = {
  title: '活动',
  noEvents: '暂无活动',
  viewDetails: '查看详情',
  bookNow: '立即预订',
  eventDetails: '活动详情',
  date: '日期',
  time: '时间',
  location: '地点',
  description: '详情',
};
