import type { PropsWithChildren } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { BackButton } from '../../components/BackButton';
import { BaseScreen } from '../../components/BaseScreen';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';

/** Shared parts of the pages for invitations, slots and reservations. */

export const pageLook = StyleSheet.create({
  /** For `contentInnerStyle` of `DetailHeroLayout`. */
  page: { gap: 20 },
  heading: { ...font('semibold', 18, 24), color: colors.text.inverse },
  text: { ...font('regular', 15, 22), color: colors.text.primary },
  hint: { ...font('regular', 13, 19), color: colors.gray[400], textAlign: 'center' },
  footer: { marginTop: 'auto' },
});

/** A page with a back button only, for the loading and error states. */
export const BarePage = ({ onBack, children }: PropsWithChildren<{ onBack: () => void }>) => (
  <BaseScreen withPadding={false}>
    <BackButton onPress={onBack} />
    {children}
  </BaseScreen>
);

export const PageTitle = ({ children }: PropsWithChildren) => (
  <Text style={look.title} role="heading">
    {children}
  </Text>
);

export const Section = ({ title, children }: PropsWithChildren<{ title: string }>) => (
  <View style={look.section}>
    <Text style={pageLook.heading} role="heading">
      {title}
    </Text>
    {children}
  </View>
);

/** Adds numbers to the notes from the CMS. Returns undefined if there are none. */
export const numbered = (notes: string[] | null | undefined): string[] | undefined =>
  Array.isArray(notes) && notes.length > 0
    ? notes.map((note, index) => `${index + 1}. ${note}`)
    : undefined;

export const Notes = ({ lines }: { lines: string[] }) =>
  lines.map((line) => (
    <Text key={line} style={pageLook.text}>
      {line}
    </Text>
  ));

interface FactsProps {
  rows: [label: string, value: string][];
  /** Uses dark text, for a dialog's white card. */
  onCard?: boolean;
}

export const Facts = ({ rows, onCard = false }: FactsProps) => (
  <View>
    {rows.map(([label, value]) => (
      <View key={label} style={[look.fact, onCard && look.cardFact]} accessible>
        <Text style={[look.label, onCard && look.cardLabel]}>{label}</Text>
        <Text style={[look.value, onCard && look.cardValue]}>{value}</Text>
      </View>
    ))}
  </View>
);

const look = StyleSheet.create({
  title: { ...font('display', 34, 42), color: colors.text.inverse },
  section: { gap: 8 },
  fact: {
    flexDirection: 'row',
    gap: 16,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderBottomColor: colors.text.medium,
  },
  cardFact: { borderBottomColor: colors.border.light },
  label: { ...font('regular', 14, 20), color: colors.gray[400] },
  cardLabel: { color: colors.gray[700] },
  value: { ...font('semibold', 14, 20), flex: 1, color: colors.text.inverse, textAlign: 'right' },
  cardValue: { color: colors.text.dark },
});
