import type { FaqItem } from '../../services/content/help/faq';
import { groupBy } from '../../utils/groupBy';

const NO_DISPLAY_ORDER = 999;

/** Groups the questions by category, in the editors' order. Those without one are left out. */
export const groupFaqs = (faqs: readonly FaqItem[]) =>
  [...groupBy(faqs, ({ category }) => category?._id ?? '')]
    .filter(([id]) => id !== '')
    .map(([id, entries]) => ({
      id,
      title: entries[0]?.category?.title,
      sortOrder: entries[0]?.category?.sortOrder ?? Number.MAX_SAFE_INTEGER,
      entries: entries.sort(
        (a, b) => (a.displayOrder ?? NO_DISPLAY_ORDER) - (b.displayOrder ?? NO_DISPLAY_ORDER),
      ),
    }))
    .sort((a, b) => a.sortOrder - b.sortOrder);
