/*
 * Lists a route's stops in a pop-up and closes with the one that is pressed. The row of the
 * selected stop reports its position once it is laid out, and the list scrolls there, so a long
 * route opens near the current choice. Choosing and dismissing both go through `onClose`; the
 * argument tells them apart.
 */
import { View } from 'react-native';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { trackingTexts as texts } from '../../../buses/tracking-texts';
import type { RouteStop } from '../../model/records';
import { ListOpenedAtRow, TallSheet } from './TallListSheet';

interface StopPickerProps {
  titleKey: AnyTextKey;
  stops: readonly RouteStop[];
  /**
   * Without it, or with a code that isn't on the route, no row reports a position and the list
   * stays at its top.
   */
  selectedCode?: string;
  /** With the stop that the rider chose, if any. */
  onClose(stop?: RouteStop): void;
}

/** Picks one of a route's stops. */
export function SelectSourceBottomSheet({ titleKey, stops, selectedCode, onClose }: StopPickerProps) {
  const t = useTranslate();
  const theme = useTheme();
  // The wrapper around `onClose` makes sure that a dismissal arrives without an argument and can't
  // be taken for a stop.
  return (
    <TallSheet testID="bus-stop-picker" share={0.75} onClose={() => onClose()}>
      <Text textKey={titleKey} type="title-3" accessibilityRole="header" />
      <ListOpenedAtRow>
        {reportRow => (
          <View style={theme.style('gap-3')}>
            {stops.map(stop => {
              // Compares codes, while the rows are keyed by sequence number. If a route passes the
              // same stop twice, both rows look selected and the list opens at the one that
              // reports first. A row at 600 scrolls the list to 490, which keeps 110 in view above
              // it.
              const isSelected = stop.stopCode === selectedCode;
              return (
                <ScalePressable
                  key={stop.sequenceNum}
                  testID={`source-stop-${stop.stopCode}`}
                  eventName="source-stop"
                  eventProps={{ id: stop.stopCode }}
                  accessibilityLabel={t(texts.SelectStop, [stop.stopName])}
                  onLayout={event => isSelected && reportRow(event.nativeEvent.layout.y)}
                  onPress={() => onClose(stop)}
                  style={theme.style(
                    'h-[55px] items-center justify-center px-4 rounded-2xl border',
                    isSelected ? 'border-inverse bg-inverse' : 'border-line',
                  )}
                >
                  <Text
                    textWithoutTranslation={stop.stopName}
                    type="subhead-3"
                    tone={isSelected ? 'onInverse' : 'text'}
                    numberOfLines={1}
                  />
                </ScalePressable>
              );
            })}
          </View>
        )}
      </ListOpenedAtRow>
    </TallSheet>
  );
}
