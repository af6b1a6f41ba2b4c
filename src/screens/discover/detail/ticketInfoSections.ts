import type { Translate } from '../../../i18n/textKeys';
import {
  hasRichText,
  isBlankPortableTextBlock,
  markedRichLines,
  type PortableTextBlock,
  type RichTextValue,
} from '../../../services/content/cms/cmsText';
import type { Maybe } from '../../../services/content/cms/cmsTypes';
import type { CmsInfoSection, CmsTicketType } from '../../../services/content/sales/ticketTypes';
import { formatInstant } from '../../../utils/instant';
import { firstText, hasText } from '../../../utils/text';

export type InfoLine = string | PortableTextBlock;

export interface TicketInfoSection extends CmsInfoSection {
  /** Shown instead of the items. */
  body?: Maybe<RichTextValue>;
}

export const lineHasText = (line: InfoLine): boolean =>
  typeof line === 'string' ? hasText(line) : !isBlankPortableTextBlock(line);

/** The lines to show with bullets. Null for a body that contains lists itself. */
export const sectionLines = ({ body, items }: TicketInfoSection): InfoLine[] | null =>
  hasRichText(body) ? markedRichLines(body) : (items ?? []).filter(lineHasText);

/** The sections from the CMS, then the instructions and terms. Empty ones are left out. */
export function sectionsOf(record: CmsTicketType | undefined, t: Translate): TicketInfoSection[] {
  const sections: Maybe<TicketInfoSection>[] = [
    ...(record?.infoSections ?? []),
    { title: t('discover.howToUseTicket'), items: [record?.qrInstructionText ?? ''] },
    { title: t('discover.ticketTerms'), body: record?.termsConditions },
  ];
  return sections.flatMap((section) =>
    section && hasText(section.title) && sectionLines(section)?.length !== 0 ? section : [],
  );
}

/** Formats the date. Invalid dates are shown as written in the CMS. */
export const usagePeriodOf = (record: CmsTicketType | undefined): string =>
  firstText(formatInstant(record?.startDate, 'DD/MM/YYYY'), record?.startDate);
