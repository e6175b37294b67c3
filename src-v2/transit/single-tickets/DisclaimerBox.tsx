/*
 * Shows the rules of a ticket as bullets in a bordered box. The mode of the leg picks the table:
 * trains have one fixed list, while buses gather a text for each service tier they are given.
 */
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { Bullets } from '../booking/footer/TicketNotes';
import { directTexts as texts } from './direct-texts';

/**
 * Tiers are matched exactly, capitals included. One that isn't listed adds no bullet.
 */
const busBullets = new Map([
  ['AC', texts.busacticketdisclaimer],
  ['EXECUTIVE', texts.busDisclaimerDeluxeValidIn],
  ['ORDINARY', texts.busDisclaimerOrdinaryValidOnly],
  ['EXPRESS', texts.busDisclaimerExpressValidIn],
]);

const trainBullets = [
  texts.suburbanDisclaimerNoBookingFromStation,
  texts.suburbanDisclaimerCheckNextTrains,
  texts.suburbanDisclaimerNoCancellations,
  texts.suburbanDisclaimerFirstClassNotAvailable,
];

interface DisclaimerBoxProps {
  legmode: string;
  serviceTiers?: readonly (string | undefined)[];
  compact?: boolean;
}

/** The rules of a bus or train ticket. Nothing where there are none. */
export function DisclaimerBox({ legmode, serviceTiers = [], compact }: DisclaimerBoxProps) {
  const theme = useTheme();
  const isTrain = legmode === 'Subway';
  // A failed lookup, or a mode other than these two, turns into an empty list that `flatMap`
  // drops. A bus with 'AC' and 'EXPRESS' gets two bullets, in that order.
  const bullets = isTrain
    ? trainBullets
    : serviceTiers.flatMap(tier => (legmode === 'Bus' && busBullets.get(tier ?? '')) || []);
  if (bullets.length === 0) return null;
  return (
    <View
      testID="ticket-disclaimer"
      style={theme.style('rounded-2xl border border-line bg-surface', compact ? 'gap-1 p-3' : 'gap-2 p-4')}
    >
      <Text
        textKey={isTrain ? texts.suburbanDisclaimerTitle : texts.busDisclaimerTitle}
        type={compact ? 'body-5' : 'body-1'}
      />
      <Bullets keys={bullets} />
    </View>
  );
}
