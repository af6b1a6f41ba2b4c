import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, type ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useCameraPermission } from '../../platform/cameraPermission';
import { ALERT, STATUS } from '../../platform/liveRegions';
import { watchPastedText } from '../../platform/pastedText';
import { QrCamera } from '../../platform/QrCamera';
import { BaseScreen } from '../BaseScreen';
import { Button } from '../Button';
import { Icon } from '../icons';
import { Loading } from '../Loading';
import { ScreenHeader } from '../ScreenHeader';
import { Spinner } from '../Spinner';
import type { Scanner } from './useScanner';

interface ScannerFrameProps {
  title: string;
  hint: string;
  /** In the centre, the spinner or an error replaces the hint. */
  hintPosition?: 'top' | 'center';
  scanner: Scanner;
  testID?: string;
  /** The screen's dialogs. */
  children?: ReactNode;
}

/** The layout of a QR scanner screen: header, camera permission and viewfinder. */
export function ScannerFrame({ title, testID, children, ...finder }: ScannerFrameProps) {
  const { t } = useTranslation();
  const permission = useCameraPermission();
  const isFocused = useIsFocused();

  const scan = useEffectEvent(finder.scanner.onScan);
  useEffect(() => (isFocused ? watchPastedText((text) => scan(text)) : undefined), [isFocused]);

  const draw = () => {
    if (permission.status === 'unknown') return <Loading />;
    if (permission.status === 'granted') {
      return (
        <View style={look.camera}>
          <QrCamera isActive={isFocused} onScan={finder.scanner.onScan} />
          <Viewfinder {...finder} />
        </View>
      );
    }
    const mayAsk = permission.status === 'ask';
    return (
      <View style={look.permission}>
        <Icon name="camera-outline" size={64} color={colors.text.primary} />
        <Text style={look.reason} {...STATUS}>
          {t('shop.cameraPermissionRequired')}
        </Text>
        <Button
          variant="light"
          title={t(mayAsk ? 'shop.grantPermission' : 'shop.openSettings')}
          onPress={mayAsk ? permission.request : () => void permission.openSettings()}
          style={look.button}
        />
      </View>
    );
  };

  return (
    <BaseScreen withPadding={false} testID={testID}>
      <ScreenHeader title={title} />
      {draw()}
      {children}
    </BaseScreen>
  );
}

function Viewfinder({
  hint,
  hintPosition = 'top',
  scanner: { isBusy, error },
}: Pick<ScannerFrameProps, 'hint' | 'hintPosition' | 'scanner'>) {
  const side = 0.7 * useWindowDimensions().width;
  const isOnTop = hintPosition === 'top';
  return (
    <View style={StyleSheet.absoluteFill} testID="viewfinder">
      <View style={look.dim} />
      <View style={look.row}>
        <View style={look.dim} />
        <View style={[look.frame, { width: side, height: side }]}>
          {CORNERS.map((corner, index) => (
            <View key={index} style={[look.corner, corner]} />
          ))}
          {(isOnTop || (!isBusy && error === undefined)) && (
            <Text style={[look.words, isOnTop && look.onTop]}>{hint}</Text>
          )}
          {isBusy && <Spinner color={colors.text.inverse} />}
          {!isBusy && error !== undefined && (
            <Text style={[look.words, look.error]} {...ALERT}>
              {error}
            </Text>
          )}
        </View>
        <View style={look.dim} />
      </View>
      <View style={look.dim} />
    </View>
  );
}

const MARK = 4;
const CORNERS = [
  { top: 0, left: 0, borderTopWidth: MARK, borderLeftWidth: MARK },
  { top: 0, right: 0, borderTopWidth: MARK, borderRightWidth: MARK },
  { bottom: 0, left: 0, borderBottomWidth: MARK, borderLeftWidth: MARK },
  { bottom: 0, right: 0, borderBottomWidth: MARK, borderRightWidth: MARK },
];

const look = StyleSheet.create({
  camera: { flex: 1, backgroundColor: colors.background.picture, overflow: 'hidden' },
  permission: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24, padding: 32 },
  reason: { ...font('regular', 16, 24), color: colors.text.primary, textAlign: 'center' },
  button: { alignSelf: 'stretch' },
  dim: { flex: 1, backgroundColor: colors.backdrop[50] },
  row: { flexDirection: 'row' },
  frame: { alignItems: 'center', justifyContent: 'center', padding: 16 },
  corner: { position: 'absolute', width: 32, height: 32, borderColor: colors.text.inverse },
  // A dark background, because the camera picture behind the text is mostly a white sheet.
  words: {
    ...font('medium', 14, 20),
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: colors.backdrop[80],
    color: colors.text.inverse,
    textAlign: 'center',
  },
  onTop: { position: 'absolute', top: 16 },
  error: { ...font('semibold', 16, 22), color: colors.status.cancelled },
});
