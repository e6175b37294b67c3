/*
 * Draws one row of a trip: a coloured marker with a line down to the next place, the title and
 * address, and an edit link if the place is editable. The row keeps no state and passes a press
 * straight to its caller, which also has to answer a blocked one.
 */
import { View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { detailsTexts as texts } from './details-texts';

interface StopInfoProps {
  kind: 'pickup' | 'stop' | 'drop';
  title?: string;
  address?: string;
  /** The last place has no line to a next one. */
  isLast: boolean;
  editable?: boolean;
  /** Why an edit will be refused. It greys the link, which still takes the press. */
  editBlockedHint?: string;
  onEditClick?(): void;
}

/** One place of a trip. */
export function StopInfo({
  kind,
  title = '',
  address = '',
  isLast,
  editable,
  editBlockedHint,
  onEditClick,
}: StopInfoProps) {
  const t = useTranslate();
  const theme = useTheme();
  // A pickup that is also last means a trip without stops, and only then is it headed with the
  // word for a pickup.
  const onlyPickup = kind === 'pickup' && isLast;
  // Shape tells the places apart as well as colour: at a width of 10, a radius of 5 makes a
  // circle, and a radius of 2 gives a stop its rounded square.
  const backgroundColor = { pickup: theme.success, stop: theme.text, drop: theme.danger }[kind];
  // The texts are grouped as one accessible element. The edit link stays outside that group, so a
  // screen reader can reach it separately.
  return (
    <View testID={`trip-${kind}`} style={theme.style('flex-row gap-3')}>
      <View style={theme.style('items-center w-4 pt-1.5')}>
        <View style={{ width: 10, height: 10, borderRadius: kind === 'stop' ? 2 : 5, backgroundColor }} />
        {!isLast && <View style={theme.style('flex-1 w-0.5 bg-line mt-1')} />}
      </View>
      <View accessible style={theme.style('flex-1', !isLast && 'pb-3.5')}>
        {onlyPickup && <Text textKey={texts.Pickup} type="body-4" tone="accentText" />}
        {!!title && <Text textWithoutTranslation={title} type="subhead-3" numberOfLines={1} />}
        {!!address && <Text textWithoutTranslation={address} type="body-subtext" numberOfLines={1} />}
      </View>
      {editable && (
        <Pressable
          testID={`trip_details_edit_${kind}`}
          eventName="trip_details_edit_location"
          accessibilityRole="button"
          accessibilityLabel={[t(texts.ClickToEditLocation), title].filter(Boolean).join(': ')}
          accessibilityHint={editBlockedHint ?? title}
          hitSlop={8}
          onPress={onEditClick}
          style={theme.style('h-10 ps-3 justify-center')}
        >
          <Text textKey="Edit" type="callout-2" tone={editBlockedHint ? 'muted' : 'info'} />
        </Pressable>
      )}
    </View>
  );
}
