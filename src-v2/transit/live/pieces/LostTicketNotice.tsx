/*
 * Asks `lostTicketOf` whether the ticket is lost and draws nothing if it isn't. The answer
 * 'expired' has a text of its own, and all other losses share the one that says there is no
 * ticket. The button appears only where the context brings `showOtherOptions`, so the same notice
 * also serves screens that can't lead to another way.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { JourneyHandlerContext } from '../engine/handlers/handler-context';
import { lostTicketOf } from '../engine/handlers/screen-handlers';
import { screenTexts as texts } from '../screen-texts';
import { popupTexts } from '../screens/popups/popup-texts';

/** Tells who is still to board that they need another ticket, and leads to one where the screen can. */
export function LostTicketNotice({ context }: { context: JourneyHandlerContext }) {
  const theme = useTheme();
  const lost = lostTicketOf(context);
  if (!lost) return null;
  return (
    <View testID="live-ticket-lost" style={theme.style('mb-3 px-3 py-2 rounded-2xl bg-warningSoft')}>
      <Text
        textKey={lost === 'expired' ? texts.TicketExpiredBeforeBoarding : texts.NoTicketBeforeBoarding}
        type="body-4"
      />
      {context.showOtherOptions && (
        <Button
          type="clear"
          size="md"
          testID="lost-ticket-options"
          textKey={popupTexts.OtherOptions}
          onPress={context.showOtherOptions}
        />
      )}
    </View>
  );
}
