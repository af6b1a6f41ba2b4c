import { isBlankPortableTextBlock, type PortableTextBlock } from '../cms/cmsText';

/** Limits the length of the rules. */
export const MAX_WISHLIST_RULE_BLOCKS = 60;

/** The blocks with visible text; null if there are none. */
export function cleanWishlistRules(value: unknown): PortableTextBlock[] | null {
  if (!Array.isArray(value)) return null;
  const rules = (value as (PortableTextBlock | null)[]).filter(
    (block): block is PortableTextBlock =>
      block?._type === 'block' && Array.isArray(block.children) && !isBlankPortableTextBlock(block),
  );
  return rules.length > 0 ? rules.slice(0, MAX_WISHLIST_RULE_BLOCKS) : null;
}

export const pickWishlistRules = (
  english: unknown,
  translated: unknown,
): PortableTextBlock[] | null => cleanWishlistRules(translated) ?? cleanWishlistRules(english);
