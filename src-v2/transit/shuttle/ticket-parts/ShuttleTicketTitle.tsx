/*
 * Shows the shuttle's tracked state as the ticket's one-line heading. The state picks both the
 * text and the test id, so the two change together, and the polite live region lets a screen
 * reader announce a new state once it has finished speaking.
 */
import { FittedText } from '@/design/text/FittedText';
import { useTheme } from '@/design/theme/theme';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { shuttleTicketTexts as texts } from '../../tickets/shuttle-ticket-texts';
import type { ShuttleState } from '../tracking/track-shuttle';
import { type BookedShuttle, useTrackedShuttle } from '../tracking/use-tracked-shuttle';

/**
 * The Record type keeps this map complete: a state added to ShuttleState doesn't compile until it
 * has a text here.
 */
const titles: Record<ShuttleState, DefinedTextKey> = {
  scheduled: texts.ShuttleIsScheduled,
  missing: texts.ShuttleIsMissing,
  arriving: texts.ShuttleIsArriving,
  left: texts.ShuttleHasLeft,
  onTheWay: texts.ShuttleIsOnTheWay,
  completed: texts.JourneyCompleted,
  cancelled: texts.ShuttleIsCancelled,
};

export function ShuttleTicketTitle({ shuttle }: { shuttle: BookedShuttle }) {
  const theme = useTheme();
  const state = useTrackedShuttle(shuttle, tracked => tracked.state);
  return (
    <FittedText
      testID={`shuttle-ticket-${state}`}
      textKey={titles[state]}
      type="title-3"
      accessibilityRole="header"
      aria-live="polite"
      numberOfLines={1}
      minimumFontScale={0.7}
      style={theme.style('text-center')}
    />
  );
}
