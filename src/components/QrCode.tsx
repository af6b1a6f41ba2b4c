import { memo, useMemo } from 'react';
import { View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';

interface QrCodeProps {
  text: string;
  size: number;
  color?: string;
}

/**
 * A QR code, black on white. It needs a white margin of four of its modules, and has none of its own.
 */
export const QrCode = memo(function QrCode({ text, size, color }: QrCodeProps) {
  const value = useMemo(() => {
    // Left to itself, the library searches for the shortest mix of encodings: five times the work.
    const isAlphanumeric = /^[\dA-Z $%*+\-./:]+$/.test(text);
    // It takes a list, though its types don't say so.
    return isAlphanumeric ? ([{ data: text, mode: 'alphanumeric' }] as unknown as string) : text;
  }, [text]);
  return (
    <View role="img" aria-label="QR code" testID="qr-code">
      <QRCode value={value} size={size} color={color} />
    </View>
  );
});
