/**
 * Labels the parts of a detail page in Simplified Chinese, with separate location hints for an
 * event and a brand.
 */
export const detailScreen = {
  description: '详情',
  featured: '嘉宾',
  eventLocation: '活动地点',
  about: '简介',
  socialMedia: '社交媒体',
  biography: '人物介绍',
  noBiography: '暂无人物介绍。',
  relatedTalents: '相关嘉宾',
  relatedBrands: '相关品牌',
  sitemapOf: '场地地图',
  withLocationPin: '活动位置将标注在此处',
  withLocationPinBrand: '品牌位置将标注在此处',
};
