/*
 * Shows a notice that the rider already has a ride at the chosen time, with a picture, the start
 * of that ride and advice. The sheet is held by a ref from the shared context, so it is opened
 * through that ref from elsewhere, and the code here only dismisses it. Closing it changes no
 * booking.
 */
import { View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { Button } from '@/design/button/Button';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { dayAndTime } from '../../search/time/time-texts';

/**
 * Exported because `ReplaceRideSheet` uses the same title. `{0}` is filled from `args`, here with
 * the day and time of the booked ride.
 */
export const overlapTexts = defineTexts({
  ARideAlreadyExists: 'You already have a ride at that time',
  YouAlreadyHaveActiveRideOnDate: 'It starts on {0}.',
  ToCreateNewBookingCancelExisting: 'Take this one at another time, or cancel that ride first.',
  CloseOverlapNotice: 'Close button',
  Gotit: 'Got it',
});

/** Two rides on one calendar page. */
const OverlapPicture = () => {
  // The two bars span 52 to 118 and 86 to 148 across, so they share the stretch from 86 to 118,
  // which is the clash. Colours come from the theme except for the white mark in the badge. The
  // picture is hidden from screen readers, as the title says the same in words.
  const theme = useTheme();
  return (
    <Svg width={200} height={132} viewBox="0 0 200 132" aria-hidden>
      <Rect
        x={36}
        y={14}
        width={128}
        height={108}
        rx={16}
        fill={theme.surface}
        stroke={theme.line}
        strokeWidth={2}
      />
      <Path d="M36 30a16 16 0 0116-16h96a16 16 0 0116 16v10H36z" fill={theme.accent} />
      <Path d="M64 6v16M136 6v16" stroke={theme.text} strokeWidth={5} strokeLinecap="round" />
      <Rect x={52} y={54} width={66} height={20} rx={10} fill={theme.success} />
      <Rect x={86} y={82} width={62} height={20} rx={10} fill={theme.danger} />
      <Circle cx={164} cy={106} r={20} fill={theme.danger} stroke={theme.page} strokeWidth={4} />
      <Path d="M164 96v12M164 114.500v.5" stroke="#FFFFFF" strokeWidth={4} strokeLinecap="round" />
    </Svg>
  );
};

/** Says which ride the rider has already booked for the time. */
export function OverLapBanner({ overLapBookingTime }: { overLapBookingTime?: string }) {
  // Without `overLapBookingTime` the sentence with the date is left out, while the title and the
  // advice still make sense on their own.
  const theme = useTheme();
  const { overlappingRideExistModalRef: sheet } = useRefsContext();
  // Shared by the close control and the button, so both end the same way. If no sheet is mounted
  // the ref is empty and nothing happens.
  const close = () => sheet.current?.dismiss();
  return (
    <PopUpModal sheetRef={sheet} borderRadius={24}>
      <SheetFrame
        testID="overlap-notice"
        titleKey={overlapTexts.ARideAlreadyExists}
        closeId="overlap_modal_close"
        closeLabelKey={overlapTexts.CloseOverlapNotice}
        onClose={close}
      >
        <View style={theme.style('items-center gap-2')}>
          <OverlapPicture />
          {overLapBookingTime && (
            <Text
              textKey={overlapTexts.YouAlreadyHaveActiveRideOnDate}
              args={[dayAndTime(overLapBookingTime)]}
              type="subhead-3"
              style={{ textAlign: 'center' }}
            />
          )}
          <Text
            textKey={overlapTexts.ToCreateNewBookingCancelExisting}
            type="body-2"
            tone="muted"
            style={{ textAlign: 'center' }}
          />
        </View>
        <Button textKey={overlapTexts.Gotit} testID="overlap_modal_got_it" onPress={close} />
      </SheetFrame>
    </PopUpModal>
  );
}
