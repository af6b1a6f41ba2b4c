import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../components/Button';
import { Loading } from '../../components/Loading';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { ALERT } from '../../platform/liveRegions';
import { SeatChart, type ChartHandle } from '../../platform/SeatChart';
import { chartScriptUrl, type SeatMapConfig } from '../../services/seats/seatMapConfig';
import {
  MARK_MY_SEATS_OBJECT_COLOR,
  readSeatsioObject,
  SEAT_MAP_COLORS,
  seatMapLanguage,
  type MapSeat,
} from '../../services/seats/seatMapReaders';
import { seatLook } from './seatLook';

interface SeatMapProps {
  config: SeatMapConfig;
  eventKey: string;
  /** Whether seats can be picked. */
  interactive?: boolean;
  mySeats?: string[];
  mySeatsColor?: string;
  availableCategories?: string[];
  channels?: string[];
  maxSelectedObjects?: number;
  onRendered?: (chart: ChartHandle) => void;
  onSeatSelected?: (seat: MapSeat) => void;
  onSeatDeselected?: (seat: MapSeat) => void;
  loadTimeoutMs?: number;
}

function chartConfiguration(props: SeatMapProps, language: string) {
  const { config, eventKey, interactive = false, mySeats = [] } = props;
  const { availableCategories = [], channels = [], maxSelectedObjects = 0 } = props;
  return {
    workspaceKey: config.publicKey,
    region: config.region,
    event: eventKey,
    mode: interactive ? 'normal' : 'static',
    colorScheme: 'dark',
    language: seatMapLanguage(language),
    showFullScreenButton: false,
    extraConfig: { mine: mySeats, mineColor: props.mySeatsColor ?? SEAT_MAP_COLORS.mine },
    ...(interactive && {
      colors: { selectedObjectColor: SEAT_MAP_COLORS.selected },
      ...(availableCategories.length > 0 && { availableCategories }),
      ...(channels.length > 0 && { channels }),
      ...(maxSelectedObjects > 0 && { maxSelectedObjects }),
    }),
  };
}

/** The seat map of an event. The key reloads the chart when its configuration changes. */
export function SeatMap(props: SeatMapProps) {
  const { i18n } = useTranslation();
  const [retries, setRetries] = useState(0);
  const configuration = chartConfiguration(props, i18n.language);
  return (
    <OneChart
      key={`${JSON.stringify(configuration)}#${retries}`}
      {...props}
      configuration={configuration}
      onRetry={() => setRetries(retries + 1)}
    />
  );
}

function OneChart(props: SeatMapProps & { configuration: object; onRetry: () => void }) {
  const { config, configuration, interactive = false, loadTimeoutMs = 20_000 } = props;
  const { t } = useTranslation();
  // A `late` chart may still render, while a `gone` one has crashed.
  const [state, setState] = useState<'loading' | 'late' | 'shown' | 'gone'>('loading');

  useEffect(() => {
    if (state !== 'loading') return;
    const timer = setTimeout(() => setState('late'), loadTimeoutMs);
    return () => clearTimeout(timer);
  }, [state, loadTimeoutMs]);

  const reportTo = (listener?: (seat: MapSeat) => void) => (object: unknown) => {
    const seat = readSeatsioObject(object);
    if (seat && interactive) listener?.(seat);
  };

  return (
    <View style={look.map} testID="seat-map">
      {state !== 'gone' && (
        <SeatChart
          settings={{
            scriptUrl: chartScriptUrl(config.region),
            configuration,
            objectColor: MARK_MY_SEATS_OBJECT_COLOR,
          }}
          label={t('seating.chooseSeatsTitle')}
          onRendered={(chart) => {
            setState('shown');
            props.onRendered?.(chart);
          }}
          onSelected={reportTo(props.onSeatSelected)}
          onDeselected={reportTo(props.onSeatDeselected)}
          onGone={() => setState('gone')}
        />
      )}
      {state === 'loading' && (
        <Loading
          message={t('seating.mapLoading')}
          color={colors.text.inverse}
          style={[StyleSheet.absoluteFill, look.cover]}
        />
      )}
      {(state === 'late' || state === 'gone') && (
        <View style={[StyleSheet.absoluteFill, look.cover, look.failure]}>
          <Text style={seatLook.seat} {...ALERT}>
            {t('seating.mapLoadFailed')}
          </Text>
          <Button variant="secondary" title={t('seating.mapRetry')} onPress={props.onRetry} />
        </View>
      )}
    </View>
  );
}

const look = StyleSheet.create({
  map: { flex: 1, overflow: 'hidden', backgroundColor: colors.background.picture },
  cover: { backgroundColor: colors.background.picture },
  failure: { alignItems: 'center', justifyContent: 'center', gap: 16, paddingHorizontal: 64 },
});
