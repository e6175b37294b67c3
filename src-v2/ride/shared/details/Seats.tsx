/*
 * Shows a seat count beside a person icon, with a separate text for a single seat.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { detailsTexts } from './details-texts';

/** "4 seats", where that is known. */
export function Seats({ count }: { count?: number }) {
  const theme = useTheme();
  // Zero counts as unknown too. From there on, 1 takes the singular text and 4 the counted one.
  if (!count) return null;
  return (
    <View style={theme.style('flex-row items-center gap-1')}>
      <LineIcon name="user" size={14} color={theme.muted} />
      <Text
        textKey={count === 1 ? detailsTexts.OneSeat : detailsTexts.SeatCount}
        args={[count]}
        type="body-subtext"
      />
    </View>
  );
}
