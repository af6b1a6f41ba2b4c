import type { Translate } from '../../../i18n/textKeys';
import {
  hasRichText,
  isBlankPortableTextBlock,
  markedRichLines,
  type PortableTextBlock,
  type RichTextValue,
} from '../../../services/content/cms/cmsText';
import type { Maybe } from '../../../services/content/cms/cmsTypes';
import type {
  CmsTicketType,
  TicketInfoSection as StoredSection,
} from '../../../services/content/sales/ticketTypes';
import { formatInstant } from '../../../utils/instant';
import { firstText, hasText } from '../../../utils/text';

export type InfoLine = string | PortableTextBlock;

/** A titled block of a ticket's sheet. */
export interface TicketInfoSection extends StoredSection {
  /** Shown in place of the items. */
  body?: Maybe<RichTextValue>;
}

export const lineHasText = (line: InfoLine): boolean =>
  typeof line === 'string' ? hasText(line) : !isBlankPortableTextBlock(line);

/** The lines to set markers before; null for a body that brings lists of its own. */
export const sectionLines = ({ body, items }: TicketInfoSection): InfoLine[] | null =>
  hasRichText(body) ? markedRichLines(body) : (items ?? []).filter(lineHasText);

/** The editors' own sections, then how to use the ticket and its terms; none that is empty. */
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

/** A text that is no date stands as the editors wrote it. */
export const usagePeriodOf = (record: CmsTicketType | undefined): string =>
  firstText(formatInstant(record?.startDate, 'DD/MM/YYYY'), record?.startDate);
