import { i18n, type LanguageCode } from '../../i18n/i18n';
import { asText } from '../../utils/text';
import { hasRichText } from '../content/cms/cmsText';
import { sanityService } from '../content/sanityService';
import { type WalletCard, walletCardToVoucher } from './pointsCards';
import type { TemplateView, WalletVoucher } from './walletVoucher';

/** The CMS content of a voucher template; undefined if there is none, or it can't be read. */
export async function getTemplateView(
  templateId: string,
  language: LanguageCode = i18n.language,
): Promise<TemplateView | undefined> {
  if (templateId === '') return undefined;
  try {
    const template = await sanityService.getVoucherTemplateById(templateId, language);
    if (!template) return undefined;
    const { description } = template;
    return {
      title: asText(template.title),
      description: hasRichText(description) ? (description ?? undefined) : undefined,
      imageUrl: sanityService.getImageUrl(template.imageSet?.[0], { width: 800, fit: 'max' }),
      termsAndConditions: template.termsAndConditions ?? undefined,
      location: asText(template.location),
      displayValidFrom: asText(template.validFrom),
      displayValidUntil: asText(template.validUntil),
      displayAs: asText(template.displayAs),
    };
  } catch {
    console.warn('[VouchersService] No template for', templateId);
    return undefined;
  }
}

/** Reads each template once, in parallel. */
export async function collectViews(
  rows: { template_id?: string }[],
  read: (templateId: string) => Promise<TemplateView | undefined>,
): Promise<Map<string | undefined, TemplateView | undefined>> {
  const ids = [...new Set(rows.map(({ template_id = '' }) => template_id))];
  return new Map(await Promise.all(ids.map(async (id) => [id, await read(id)] as const)));
}

export async function mapWalletCardsToVouchers(
  cards: WalletCard[],
  language?: LanguageCode,
): Promise<WalletVoucher[]> {
  const views = await collectViews(cards, (id) => getTemplateView(id, language));
  return cards.map((card) => walletCardToVoucher(card, views.get(card.template_id)));
}
