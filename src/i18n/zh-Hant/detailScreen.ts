/**
 * Labels the parts of a detail page in Traditional Chinese, with separate location hints for an
 * event and a brand.
 */
export const detailScreen = {
  description: '簡介',
  featured: '焦點嘉賓',
  eventLocation: '活動地點',
  about: '關於',
  socialMedia: '社交媒體',
  biography: '人物簡介',
  noBiography: '暫無人物簡介。',
  relatedTalents: '相關嘉賓',
  relatedBrands: '相關品牌',
  sitemapOf: '場地地圖',
  withLocationPin: '圖中會標示活動位置',
  withLocationPinBrand: '圖中會標示品牌位置',
};
