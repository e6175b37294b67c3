/*
 * Shows a large countdown to the shuttle's arrival, with its unit below. The minutes come from the
 * tracked shuttle, etaBlockState decides between number, shimmer and nothing, and formatEtaParts
 * splits them into value and unit.
 */
import { StyleSheet, View } from 'react-native';
import { Shimmer } from '@/design/loading/Shimmer';
import { Text } from '@/design/text/Text';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { shuttleTicketTexts as texts } from '../../tickets/shuttle-ticket-texts';
import { SHUTTLE_ETA_BLOCK_HEIGHT } from '../ticket/ticket-layout';
import { type EtaUnit, formatEtaParts } from '../ticket/ticket-times';
import { type BookedShuttle, useTrackedShuttle } from '../tracking/use-tracked-shuttle';

/**
 * Typed as a Record, so a new EtaUnit without a text here fails to compile.
 */
const units: Record<EtaUnit, DefinedTextKey> = {
  Min: texts.EtaMin,
  Mins: texts.EtaMins,
  Hour: texts.EtaHour,
  Hours: texts.EtaHours,
  Day: texts.EtaDay,
  Days: texts.EtaDays,
};

/**
 * Inclusive: 60 is still shown, 61 is not.
 */
const LONGEST_MINUTES = 60;

/**
 * The order matters. 75 minutes gives 'empty' even while loading, 45 gives 'loading' until that is
 * over and 'content' after it. Without minutes, or at 0, a loaded block is 'empty'.
 */
function etaBlockState(minutes: number | undefined, isLoading: boolean) {
  if (minutes !== undefined && minutes > LONGEST_MINUTES) return 'empty';
  if (isLoading) return 'loading';
  return minutes ? 'content' : 'empty';
}

const useShuttleEtaMinutes = (shuttle: BookedShuttle) => useTrackedShuttle(shuttle, ({ minutes }) => minutes);

/** The minutes until the shuttle is at the rider's stop, in the last hour before it. */
export function ShuttleEtaBlock({ shuttle, isLoading }: { shuttle: BookedShuttle; isLoading: boolean }) {
  const minutes = useShuttleEtaMinutes(shuttle);
  const state = etaBlockState(minutes, isLoading);
  // Needed while loading too: the unit is shown beneath the shimmer.
  const { value, unitKey } = formatEtaParts(minutes);
  return (
    <View style={styles.block}>
      {state !== 'empty' && (
        <View testID="shuttle-eta" accessible style={styles.content}>
          {state === 'loading' ? (
            <Shimmer width={70} height={26} />
          ) : (
            <Text textWithoutTranslation={value} type="title-800" style={styles.value} />
          )}
          <Text textKey={units[unitKey]} type="body-7" tone="muted" style={styles.unit} />
        </View>
      )}
    </View>
  );
}

/**
 * The fixed height keeps the block's room when it is empty.
 */
const styles = StyleSheet.create({
  block: { height: SHUTTLE_ETA_BLOCK_HEIGHT, justifyContent: 'center' },
  content: { minWidth: 84, alignItems: 'center' },
  value: { fontSize: 40, lineHeight: 46, color: '#208100' },
  unit: { textTransform: 'uppercase', letterSpacing: 2 },
});
