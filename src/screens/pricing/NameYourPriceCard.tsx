import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View } from 'react-native';

import { RemoteImage } from '../../components/RemoteImage';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import type { WalletNapCard } from './walletNapCard';

interface NameYourPriceCardProps {
  card: WalletNapCard;
  ctaLabel: string;
  submittedLabel: string;
  averageReadyLabel: string;
  onPress: () => void;
}

const ONE_LINE = { numberOfLines: 1, maxFontSizeMultiplier: 1.2 };

export function NameYourPriceCard({ card, ctaLabel, onPress, ...labels }: NameYourPriceCardProps) {
  const badge = {
    submitted: { label: labels.submittedLabel, style: look.submitted },
    average_ready: { label: labels.averageReadyLabel, style: look.averageReady },
    none: undefined,
  }[card.badge];

  return (
    <Touchable
      onPress={onPress}
      aria-label={card.title}
      accessibilityHint={ctaLabel}
      testID={`nap-wallet-card-${card.sessionId}`}
    >
      <LinearGradient
        colors={['#111111', '#353535']}
        start={{ x: 0, y: 0.5 }}
        end={{ x: 1, y: 0.5 }}
        style={look.card}
      >
        <View style={[look.picture, card.imageUrl === undefined && look.noPicture]}>
          {card.imageUrl !== undefined && (
            <RemoteImage uri={card.imageUrl} contentFit="contain" style={StyleSheet.absoluteFill} />
          )}
        </View>
        <View style={[look.words, badge && look.underBadge]}>
          <Text style={look.title} {...ONE_LINE}>
            {card.title}
          </Text>
          {[card.datetime, card.location].map(
            (fact, index) =>
              fact !== '' && (
                <Text key={index} style={look.fact} {...ONE_LINE}>
                  {fact}
                </Text>
              ),
          )}
          <Text style={[look.action, { color: card.ctaColor }]} {...ONE_LINE}>
            {ctaLabel}
          </Text>
        </View>
        {badge && (
          <Text style={[look.badge, badge.style]} {...ONE_LINE}>
            {badge.label}
          </Text>
        )}
      </LinearGradient>
    </Touchable>
  );
}

const look = StyleSheet.create({
  card: {
    height: 115,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: colors.border.card,
    overflow: 'hidden',
  },
  picture: {
    width: 80,
    height: 80,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: colors.background.card,
  },
  noPicture: { backgroundColor: '#333333' },
  words: { flex: 1, gap: 2 },
  // Below the badge, because next to it a narrow phone has space for one word only.
  underBadge: { paddingTop: 16 },
  title: { ...font('semibold', 15, 20), color: colors.text.inverse },
  fact: { ...font('regular', 12, 16), color: colors.gray[400] },
  action: { ...font('semibold', 12, 16), marginTop: 4, textTransform: 'uppercase' },
  badge: {
    ...font('semibold', 9, 16),
    position: 'absolute',
    top: 0,
    right: 0,
    paddingHorizontal: 8,
    borderBottomLeftRadius: 8,
    textTransform: 'uppercase',
  },
  submitted: { backgroundColor: colors.chip.waiting.background, color: colors.chip.waiting.text },
  averageReady: { backgroundColor: '#CDFFC2', color: '#00630F' },
});
