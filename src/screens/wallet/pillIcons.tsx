/*
 * Makes the small line icons of the wallet's tab pills, which differ only in their outline and
 * take their colour from the pill.
 */
import Svg, { Path } from 'react-native-svg';

/**
 * Returns a new component type on each call. Call it at module level, because a call during
 * rendering would remount the icon every time. Outlines must fit the 15 by 15 view box.
 */
const lineIcon = (outline: string) =>
  function PillIcon({ color }: { color: string }) {
    return (
      <Svg width={15} height={15} viewBox="0 0 15 15" fill="none" aria-hidden>
        <Path
          d={outline}
          stroke={color}
          strokeWidth={1.2}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Svg>
    );
  };

export const MyTicketsPillIcon = lineIcon(
  'M1 3h13v3a1.5 1.5 0 0 0 0 3v3H1V9a1.5 1.5 0 0 0 0-3ZM9.5 5.2v.1M9.5 7.45v.1M9.5 9.7v.1',
);

export const MyBenefitsPillIcon = lineIcon(
  'M4 2h7l3 4-6.5 7.5L1 6ZM1 6h13M6 2 4.8 6l2.7 7.5L10.2 6 9 2',
);

export const MyBookingsPillIcon = lineIcon(
  'M2 2.8h11v10.7H2ZM2 5.8h11M5 1.2v2.6M10 1.2v2.6M5.2 9.6l1.6 1.6 3-3.2',
);

export const NameYourPricePillIcon = lineIcon(
  'M7.5 1a6.5 6.5 0 1 0 0 13 6.5 6.5 0 0 0 0-13ZM9.4 5.2H6.7a1.15 1.15 0 0 0 0 2.3h1.6a1.15 1.15 0 0 1 0 2.3H5.6M7.5 3.9v1.3M7.5 9.8v1.3',
);
