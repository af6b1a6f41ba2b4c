/**
 * Words the charity vote in Simplified Chinese, from choosing and confirming to the record, with
 * lines for a vote that is not open, closed or failed. The `<bold>` tags must stay in pairs around
 * the stressed words, and `{{charity}}` must keep its name, as values are matched by name.
 */
export const voting = {
  title: '向慈善机构捐赠',
  subtitle:
    '选择一家您想支持的慈善机构。活动结束后，您剩余的 Saltgrove TAVO Tokens 将捐赠给该机构。',
  consent: '我确认在活动结束后，将我的 Saltgrove TAVO Tokens 捐赠给该慈善机构。',
  note: '请注意：如果您没有选择慈善机构，我们会代您选择。活动结束后，剩余的 TAVO Tokens 不予退款。',
  confirm: '确认',
  close: '关闭',
  votedNote: '您的投票已记录。活动结束后，剩余的 Saltgrove TAVO Tokens 将自动捐出。',
  castFailedTitle: '投票失败',
  castFailedBody: '请重试。',
  notOpenBody: '投票尚未开始，请在开放后再来。',
  closedBody: '投票已结束。',
  noSessionBody: '目前没有可参与的投票。',
  errorTitle: '投票加载失败',
  recordTitle: '慈善捐赠记录',
  recordLead: '您剩余的 Saltgrove TAVO Tokens 将捐赠给',
  recordThanks:
    '感谢您将剩余的 Saltgrove TAVO Tokens 捐赠给您选择的慈善机构，为社会献上一份爱心。活动结束后，我们会向您发送剩余积分的捐赠明细。',
  backToHome: '返回首页',
  homeTitle: '将剩余的 TAVO Tokens 捐赠给慈善机构',
  homeBody: '活动结束后，将<bold>剩余的 TAVO Tokens</bold> 捐赠给您选择的慈善机构。',
  donateNow: '立即捐赠',
  homeNote:
    '请注意：如果您没有选择慈善机构，我们会代您选择。活动结束后，剩余的 TAVO Tokens 不予退款。',
  homeRecordTitle: '慈善投票记录',
  homeRecordBody:
    '您投票支持的是 <bold>{{charity}}</bold>。活动结束后，剩余的 Saltgrove TAVO Tokens 将自动捐出。',
};
