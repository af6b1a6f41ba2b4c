import { BlurView } from 'expo-blur';
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, typography } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { mailApps } from '../../platform/mailApps';
import type { MailApp } from '../../platform/mailApps.types';
import { logError } from '../../utils/logError';
import { Overlay } from '../dialogs/Overlay';
import { Touchable } from '../Touchable';

async function listApps(): Promise<MailApp[]> {
  try {
    return await mailApps.list();
  } catch (error) {
    logError('[EmailAppChooser]', 'Failed to list the mail apps', error);
    return [];
  }
}

interface EmailAppChooserModalProps {
  visible: boolean;
  onClose: () => void;
}

/** Lets the user open a mail app, to find the message with the code or link. */
export function EmailAppChooserModal({ visible, onClose }: EmailAppChooserModalProps) {
  const { t } = useTranslation();
  const [apps, setApps] = useState<MailApp[]>();

  useEffect(() => {
    if (visible) void listApps().then(setApps);
  }, [visible]);

  async function open(appId?: string) {
    try {
      await mailApps.openInbox(appId);
    } catch (error) {
      logError('[EmailAppChooser]', 'Failed to open the mail app', error);
    }
    onClose();
  }

  return (
    <Overlay
      visible={visible}
      transparent
      animationType="slide"
      aria-label={t('auth.openInbox')}
      onRequestClose={onClose}
    >
      <Pressable style={look.backdrop} onPress={onClose} aria-hidden />
      <View style={look.sheets}>
        <View style={[look.sheet, look.choices]}>
          <BlurredBackground />
          <View style={look.header}>
            <Text style={look.title} role="heading">
              {t('auth.openInbox')}
            </Text>
            <Text style={look.subtitle}>{t('auth.chooseMailApp')}</Text>
          </View>
          {apps?.map(({ id, title }) => (
            <Choice key={id} title={title} onPress={() => void open(id)} />
          ))}
          {/* No known mail app was found, so this opens the phone's default one. */}
          {apps?.length === 0 && <Choice title={t('auth.openEmail')} onPress={() => void open()} />}
        </View>
        <Touchable style={[look.sheet, look.cancel]} onPress={onClose}>
          <BlurredBackground />
          <Text style={[look.choice, look.strong]}>{t('common.cancel')}</Text>
        </Touchable>
      </View>
    </Overlay>
  );
}

/** Blurs what lies behind a sheet, so that its text doesn't show through. */
const BlurredBackground = () => (
  <BlurView intensity={45} tint="dark" style={StyleSheet.absoluteFill} />
);

const Choice = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <Touchable style={look.row} onPress={onPress}>
    <Text style={look.choice}>{title}</Text>
  </Touchable>
);

const instrument = { fontFamily: typography.fontFamily.primary };

const look = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: colors.backdrop[60] },
  sheets: {
    position: 'absolute',
    right: 8,
    bottom: 48,
    left: 8,
    gap: 8,
  },
  sheet: { overflow: 'hidden', backgroundColor: 'rgba(37, 37, 37, 0.82)' },
  choices: { borderTopLeftRadius: 14, borderTopRightRadius: 14 },
  header: { alignItems: 'center', gap: 4, padding: 14 },
  title: { ...instrument, fontSize: 14, fontWeight: '600', color: colors.text.primary },
  subtitle: { ...instrument, fontSize: 12, color: colors.gray[400] },
  row: {
    minHeight: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border.dark,
  },
  choice: { ...instrument, fontSize: 17, color: '#0A84FF', textAlign: 'center' },
  cancel: { minHeight: 56, alignItems: 'center', justifyContent: 'center', borderRadius: 14 },
  strong: { fontWeight: '600' },
});
