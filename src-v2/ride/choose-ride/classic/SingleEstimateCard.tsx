/*
 * Draws one estimate as a large card that is pressed as a whole. It takes the same props as the
 * card of the ordinary list, so the sheet can use either. The card keeps no state: a press goes to
 * `onAction` as the action that `pressOn` makes of the card.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { CardPicture } from '../../search/cards/CardPicture';
import { CardRoom } from '../../search/cards/CardRoom';
import { type EstimateCardProps, isSameCard, pressOn } from '../../search/cards/estimate-card';

/** The only option of a search. There is nothing to compare it with, so it is shown large. */
export const SingleEstimateCard = memo(function SingleEstimateCard({ card, onAction }: EstimateCardProps) {
  const theme = useTheme();
  // The key of the card is part of both test ids: `sedan` gives `estimate_sedan` and `fare_sedan`.
  return (
    <Pressable
      testID={`estimate_${card.key}`}
      eventName="choose_ride_estimate"
      eventProps={{ name: card.name }}
      accessibilityRole="button"
      onPress={() => onAction(pressOn(card))}
      style={theme.style('gap-2 p-4 rounded-3xl bg-page')}
    >
      <View style={theme.style('self-center w-44 h-24')}>
        <CardPicture card={card} />
      </View>
      <View style={theme.style('flex-row flex-wrap items-center gap-x-2')}>
        <Text textWithoutTranslation={card.name} type="subhead-700" />
        <CardRoom seats={card.seats} luggage={card.luggage} />
        <View style={theme.style('grow flex-row items-center justify-end gap-1.5')}>
          <Text testID={`fare_${card.key}`} textWithoutTranslation={card.fare} type="subhead-800" />
          {card.hasRateCard && <LineIcon name="info" size={18} color={theme.muted} />}
        </View>
      </View>
      <View style={theme.style('flex-row items-center gap-1')}>
        <LineIcon name="bolt" size={14} color={theme.muted} />
        <Text textWithoutTranslation={card.detail} type="body-4" tone="muted" style={theme.style('flex-1')} />
        <Text
          textWithoutTranslation={card.fareBefore}
          type="body-4"
          tone="muted"
          style={{ textDecorationLine: 'line-through' }}
        />
      </View>
    </Pressable>
  );
}, isSameCard);
