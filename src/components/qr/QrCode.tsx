import { create } from 'qrcode';
import { memo, useMemo } from 'react';
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { useTranslation } from '../../i18n/i18n';

/** The characters of the QR alphanumeric mode, the densest one for text. Base45 uses only these. */
const ALPHANUMERIC = /^[\dA-Z $%*+\-./:]+$/;

/** The dark modules as one SVG path, row by row. */
function modulesPath(text: string) {
  const { modules } = create(
    // Without a given mode, the library searches for the shortest mix of encodings.
    ALPHANUMERIC.test(text) ? [{ data: text, mode: 'alphanumeric' }] : text,
    // Without a given mask, the library compares all eight. Scanners read each of them, and this
    // one even when it is blurred. On a cheap phone, the two searches take longer than everything
    // else between the tap and the code.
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

/** A QR code. The caller must leave a white margin of four modules around it. */
export const QrCode = memo(function QrCode({ text, size, color = '#000000' }: QrCodeProps) {
  const { t } = useTranslation();
  const modules = useMemo(() => modulesPath(text), [text]);
  return (
    <View role="img" aria-label={t('rsvp.scanQRCode')} testID="qr-code">
      <Svg width={size} height={size} viewBox={`0 0 ${modules.size} ${modules.size}`}>
        <Path d={modules.path} fill={color} />
      </Svg>
    </View>
  );
});
