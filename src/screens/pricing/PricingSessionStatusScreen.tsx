/*
 * Turns a session status into a full-page message. The status is looked up in a table that gives
 * the ring's colour and whether the session is over, and its name also forms the keys of the
 * title, body and hint. A status outside the table gets the fallback row.
 */
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { hasText } from '../../utils/text';
import { ClockIcon } from './ClockIcon';
import { PricingMessage, Ring } from './PricingFrame';
import { Cross } from './pricingParts';
import { goBack, goHome } from './pricingRouting';

/**
 * Shared by the rows that end a session. `isOver` shows a cross in the ring in place of the clock.
 */
const OVER = { ring: '#3D1A1A', isOver: true };
const FALLBACK = { name: 'fallback', ring: colors.border.line, isOver: false } as const;
/**
 * `as const` keeps the names as literal types, so the translation keys built from them can be
 * checked. A new row needs a title, a body and a hint under `pricing.status`.
 */
const STATUSES = [
  { name: 'draft', ring: colors.border.line, isOver: false },
  { name: 'calculating', ring: '#2A3A2A', isOver: false },
  { name: 'purchasing', ring: '#2A2A3A', isOver: false },
  { name: 'sold_out', ...OVER },
  { name: 'closed', ...OVER },
  { name: 'cancelled', ...OVER },
] as const;

/** Explains why the user can't continue in a session. */
export function PricingSessionStatusScreen({ route }: ScreenProps<'PricingSessionStatus'>) {
  const { t } = useTranslation();
  const { sessionId, status } = route.params;
  const { name, ring, isOver } = STATUSES.find((row) => row.name === status) ?? FALLBACK;
  const isStillToOpen = name === 'draft';
  // Only a draft opened with a session ID goes back one screen. Any other case goes home, and the
  // button and the arrow share the choice.
  const leave = isStillToOpen && hasText(sessionId) ? goBack : goHome;
  return (
    <PricingMessage
      picture={
        <Ring color={ring}>
          {isOver ? (
            <Cross size={80} />
          ) : (
            <ClockIcon width={100} height={100} color={colors.text.inverse} />
          )}
        </Ring>
      }
      title={t(`pricing.status.${name}.title`)}
      body={t(`pricing.status.${name}.body`)}
      hint={t(`pricing.status.${name}.hint`)}
      button={t(isStillToOpen ? 'pricing.status.backToSession' : 'pricing.status.backToHome')}
      onPress={leave}
      onBack={leave}
    />
  );
}
