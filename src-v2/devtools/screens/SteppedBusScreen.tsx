/*
 * Shows the ordinary bus tracking screen for a mock route, with a bar on top that moves the bus
 * one stop back or forward. The current stop is held in the stepped-bus module and not in React.
 * The arrows change it there, and the bar subscribes to it. The tracking screen gets no step
 * through its props.
 */
import { useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { BusTrackingScreen } from '@/transit/bus-tracking/BusTrackingScreen';
import {
  getCurrentBusStopIndex,
  getCurrentBusStopName,
  getMockUserDestStop,
  getMockUserSourceStop,
  getTotalStops,
  MOCK_ROUTE,
  nextMockStop,
  prevMockStop,
  subscribeMockStop,
} from '../mock-backend/bus-tracking/stepped-bus';

const texts = defineTexts({ MockStopProgress: 'STEP {0} OF {1}' });

/** Moves the stepped bus. The screen sees it at its next poll. */
function MockStepController() {
  const theme = useTheme();
  // Rereads the index whenever the module announces a change, so the bar redraws although no React
  // state was set.
  const step = useSyncExternalStore(subscribeMockStop, getCurrentBusStopIndex);
  // The testID also serves as the name of the analytics event, so renaming one renames the other.
  // The label is what a screen reader says in place of the bare glyph.
  const arrow = (testID: string, label: string, glyph: string, onPress: () => void) => (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={theme.style('w-12 h-12 items-center justify-center')}
    >
      <Text textWithoutTranslation={glyph} tone="onInverse" />
    </Pressable>
  );
  // The index counts from 0 and the text from 1: index 0 reads "STEP 1 OF" the total.
  return (
    <View
      style={theme.style('absolute top-[100px] left-2 right-2 flex-row items-center rounded-2xl bg-inverse')}
    >
      {arrow('mock-step-prev', 'Previous stop', '◀', prevMockStop)}
      <View style={theme.style('flex-1 items-center')}>
        <Text
          textKey={texts.MockStopProgress}
          args={[step + 1, getTotalStops()]}
          type="micro"
          tone="onInverse"
        />
        <Text
          textWithoutTranslation={getCurrentBusStopName(step)}
          type="body-7"
          tone="onInverse"
          numberOfLines={1}
        />
      </View>
      {arrow('mock-step-next', 'Next stop', '▶', nextMockStop)}
    </View>
  );
}

/**
 * The bar comes after the tracking screen so that it is drawn over it.
 */
export const SteppedBusScreen = () => (
  <>
    <BusTrackingScreen
      routeCode={MOCK_ROUTE.routeCode}
      trackingMode="PostBooking"
      vehicleNumber="K5655"
      sourceStop={getMockUserSourceStop()}
      destinationStop={getMockUserDestStop()}
    />
    <MockStepController />
  </>
);
