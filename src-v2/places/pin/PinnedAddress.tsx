import { View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { placesLabels } from '../places-labels';
import type { PinState } from './use-place-under-pin';

const buildingAndArea = ({ addressComponents: { building, area } = {} }: LocationObject) =>
  `${building ? `${building},` : ''} ${area ?? ''}`.trim();

interface PinnedAddressProps {
  place?: LocationObject | null;
  state: PinState;
  /** Shows all of the address below the place's name, not only what the name leaves out. */
  isWhole?: boolean;
}

/** The two lines of the place under the pin, their outline while it is looked up, or that this failed. */
export function PinnedAddress({ place, state, isWhole }: PinnedAddressProps) {
  const t = useTranslate();
  const theme = useTheme();
  if (state === 'failed') {
    return (
      <View style={theme.style('flex-1')}>
        <Text textKey="PinNotLoaded" type="subhead-3" />
        <Text textKey="CheckConnection" type="body-subtext" />
      </View>
    );
  }
  // Nobody knows yet where the rider is, and nothing is looked up until they move the map.
  if (state === 'ready' && !place)
    return <Text textKey={placesLabels.NoPlaceChosenYet} type="body-subtext" tone="muted" />;
  if (!place || state !== 'ready') {
    return (
      <View
        role="progressbar"
        accessibilityLabel={t(placesLabels.LookingUpTheAddress)}
        style={theme.style('flex-1 gap-2 py-1')}
      >
        <View style={theme.style('h-3.5 w-2/3 rounded bg-fill')} />
        <View style={theme.style('h-3 w-5/6 rounded bg-fill')} />
      </View>
    );
  }
  const address = isWhole ? place.formattedAddress : place.subtitle || undefined;
  return (
    <View style={theme.style('flex-1')}>
      <Text textWithoutTranslation={place.title} type="subhead-3" numberOfLines={1} />
      <Text
        textWithoutTranslation={(address ?? buildingAndArea(place)) || ' '}
        type="body-subtext"
        numberOfLines={1}
      />
    </View>
  );
}
