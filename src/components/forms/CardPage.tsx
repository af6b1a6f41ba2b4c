import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { styles } from '../styles/styles';

const MARGIN = 50;

/** A white card on the dark page. It is as tall as its content, or as the page with `fills`. */
export function CardPage({ fills = false, children }: { fills?: boolean; children: ReactNode }) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View
      style={[
        styles['screen-personal-info-container'],
        { paddingTop: Math.max(MARGIN, top + 8), paddingBottom: Math.max(MARGIN, bottom + 8) },
      ]}
    >
      <View style={[styles['screen-personal-info-card'], fills && styles['flex-1']]}>
        {children}
      </View>
    </View>
  );
}

export function CardTitle({ title, subtitle }: { title: string; subtitle: string }) {
  return (
    <View style={styles['screen-personal-info-header']}>
      <Text style={styles['screen-personal-info-title']} role="heading">
        {title}
      </Text>
      <Text style={styles['screen-personal-info-subtitle']}>{subtitle}</Text>
    </View>
  );
}
