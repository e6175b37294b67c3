/*
 * Asks for how long to share the live location, and hands the answer to its caller in seconds. A
 * press on an option changes local state alone; the confirm button looks the chosen key up in
 * `DURATION_SECONDS` and passes the number on. With a ride under way the text says that the
 * sharing lasts until the ride ends, yet the same options are offered.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectOwnRides } from '@/booking/rides';
import { Button } from '@/design/button/Button';
import { Pressable } from '@/design/press/pressables';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { safetyTexts } from '../../safety-texts';
import { sharingTexts } from './sharing-texts';

/**
 * The keys also serve as the type of a choice, as test IDs and as the value in analytics, so
 * renaming one changes all of these.
 */
const DURATION_SECONDS = { '15_MINUTES': 900, '1_HOUR': 3600, '4_HOURS': 14_400 };
type Choice = keyof typeof DURATION_SECONDS;

/**
 * What the rider reads, kept apart from the seconds that take effect: `4` and `Hours` here must
 * agree with 14,400 above. `as const` keeps the keys literal, so that they fit `Choice`.
 */
const options = [
  ['15_MINUTES', 15, 'Minutes'],
  ['1_HOUR', 1, 'Hour'],
  ['4_HOURS', 4, 'Hours'],
] as const;

interface DurationProps {
  /**
   * Confirming doesn't call `onClose`, so the caller has to replace or close the sheet, as
   * `useLiveLocationSheets` does by moving to its next step.
   */
  onDurationSelected(seconds: number): void;
  onClose(): void;
}

export function LocationDurationSelectionModal({ onDurationSelected, onClose }: DurationProps) {
  const t = useTranslate();
  const theme = useTheme();
  const endsWithRide = useAppSelector(state => selectOwnRides(state).length > 0);
  // One option is chosen from the start, so confirming without a choice gives 3600.
  const [chosen, choose] = useState<Choice>('1_HOUR');
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame testID="duration-selection" titleKey={safetyTexts.ShareLiveLocation}>
        <Text
          textKey={
            endsWithRide ? sharingTexts.LiveLocationUntilRideEnds : sharingTexts.LiveLocationForHowLong
          }
          type="body-2"
          tone="muted"
        />
        <View accessibilityRole="radiogroup" style={theme.style('flex-row p-1 rounded-2xl bg-fill')}>
          {options.map(([choice, count, unit]) => (
            <Pressable
              key={choice}
              testID={`duration-option-${choice}`}
              eventName="duration-option"
              eventProps={{ value: choice }}
              accessibilityRole="radio"
              accessibilityLabel={t(sharingTexts.SelectDuration, [
                t(sharingTexts.DurationValue, [count, t(unit)]),
              ])}
              aria-checked={choice === chosen}
              onPress={() => choose(choice)}
              style={theme.style(
                'flex-1 h-12 items-center justify-center rounded-xl',
                choice === chosen && 'bg-surface',
              )}
            >
              <Text
                textKey={sharingTexts.DurationValue}
                args={[count, t(unit)]}
                type={choice === chosen ? 'callout' : 'body'}
              />
            </Pressable>
          ))}
        </View>
        <Button
          testID="share-live-location-confirm-button"
          textKey={safetyTexts.ShareLiveLocation}
          onPress={() => onDurationSelected(DURATION_SECONDS[chosen])}
        />
      </SheetFrame>
    </ShownSheet>
  );
}
