import { create } from 'qrcode';
import { memo, useMemo } from 'react';
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { useTranslation } from '../../i18n/i18n';

/** The signs that a code can hold most densely; Base45 has no others. */
const ALPHANUMERIC = /^[\dA-Z $%*+\-./:]+$/;

/** The dark modules, row by row, as one outline. */
function outline(text: string) {
  const { modules } = create(
    // Left to itself, the library searches for the shortest mix of encodings.
    ALPHANUMERIC.test(text) ? [{ data: text, mode: 'alphanumeric' }] : text,
    // And for the pattern that looks best of eight. Scanners read them all, this one even when it is
    // blurred, and a cheap phone needs longer for the two searches than for everything else between
    // the tap and the code.
    { errorCorrectionLevel: 'M', maskPattern: 2 },
  );
  const { size } = modules;
  let path = '';
  for (let y = 0; y < size; y += 1) {
    for (let x = 0; x < size; x += 1) {
      const start = x;
      while (x < size && modules.get(y, x) !== 0) x += 1;
      if (x > start) path += `M${start} ${y}h${x - start}v1H${start}z`;
    }
  }
  return { size, path };
}

interface QrCodeProps {
  text: string;
  size: number;
  color?: string;
}

/** A QR code. It needs a white margin four modules wide, which it leaves to what is around it. */
export const QrCode = memo(function QrCode({ text, size, color = '#000000' }: QrCodeProps) {
  const { t } = useTranslation();
  const modules = useMemo(() => outline(text), [text]);
  return (
    <View role="img" aria-label={t('rsvp.scanQRCode')} testID="qr-code">
      <Svg width={size} height={size} viewBox={`0 0 ${modules.size} ${modules.size}`}>
        <Path d={modules.path} fill={color} />
      </Svg>
    </View>
  );
});
