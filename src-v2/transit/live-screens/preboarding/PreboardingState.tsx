/*
 * Lays out the sheet for a leg that is under way or about to start, from its props alone: it holds
 * no state and starts nothing itself. The header is on top, then the steps, the chips for actions,
 * the ride details and the ticket. What the rider can do is decided by whoever builds the props,
 * as each action is a handler passed through to its button.
 */
import { Button } from '@/design/button/Button';
import { modeGlyphs } from '@/design/icons/mode-glyphs';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { PreboardingProps } from '../../live/engine/rules/view-data';
import { liveTexts } from '../../live/live-texts';
import { screenTexts as texts } from '../../live/screen-texts';
import { getIconFromType } from '../../timetable/step-icons';
import { DetailedLiveHeader } from '../detail/DetailedLiveHeader';
import { ActionChips } from '../pieces/ActionChips';
import { SmartTicketButton } from '../pieces/SmartTicketButton';
import { CurrentLegSplitUp } from './CurrentLegSplitUp';

/**
 * The icon takes the theme's text colour, so it follows a change of theme along with the label.
 */
function RideDetailButton({ onPress }: { onPress(): void }) {
  const theme = useTheme();
  return (
    <Button
      type="secondary"
      testID="ride-detail-button"
      textKey={texts.RideDetail}
      prefix={getIconFromType('Taxi', 19, theme.text)}
      onPress={onPress}
    />
  );
}

/** The sheet while the rider walks, takes a taxi, or waits for a bus. */
export function PreboardingState(props: PreboardingProps) {
  // A part with no props or handler is left out, as the steps and the ride details button are
  // here. The chips are all listed each time, and a handler among them may be undefined.
  // isButtonLoading disables the chips alone, while ride details and the ticket stay usable. The
  // pass handler is handed on only when hasApplicablePasses is set, so having the handler isn't
  // enough.
  return (
    <>
      <DetailedLiveHeader {...props.detailedLiveHeaderProps} />
      {props.currentLegSplitUpProps && <CurrentLegSplitUp {...props.currentLegSplitUpProps} />}
      {props.isLiveTrackingNotAvailable && (
        <Text textKey={texts.NoLiveTrackingForBus} type="body-4" tone="muted" />
      )}
      <ActionChips
        disabled={props.isButtonLoading}
        actions={[
          {
            id: 'detail-take-next',
            icon: 'arrow-right',
            textKey: texts.TakeTheNextOne,
            onPress: props.onPressTakeNext,
          },
          {
            id: 'detail-book-again',
            icon: 'refresh',
            textKey: texts.BookAgain,
            onPress: props.onPressRebookSkippedLeg,
          },
          {
            id: 'detail-track-bus',
            icon: modeGlyphs.bus,
            textKey: texts.TrackBus,
            onPress: props.onPressTrackMode,
          },
          {
            id: 'detail-timetable',
            icon: 'clock',
            textKey: texts.Timetable,
            onPress: props.onPressTimetable,
          },
          {
            id: 'detail-bus-code',
            icon: 'ticket',
            textKey: texts.ActivateBusTicket,
            onPress: props.onPressBusOtpScreen,
          },
          {
            id: 'detail-switch-to-auto',
            icon: modeGlyphs.car,
            textKey: liveTexts.SwitchMode,
            onPress: props.onPressSwitchToAuto,
          },
        ]}
      />
      {props.onPressRideDetails && <RideDetailButton onPress={props.onPressRideDetails} />}
      <SmartTicketButton
        onPressViewTicket={props.onPressViewTicketButton}
        onVerifyPass={props.hasApplicablePasses ? props.onPressVerifyPass : undefined}
      />
    </>
  );
}
