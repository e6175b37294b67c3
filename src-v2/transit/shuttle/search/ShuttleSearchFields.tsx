import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatDistance } from '@/i18n/formats/distance';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { StopInput } from '@/places/search/inputs/StopInput';
import type { ShuttleField } from '../shuttle-slice';
import { shuttleTexts as texts } from '../shuttle-texts';
import type { ShuttleSearch } from './use-shuttle-destination-search';

/** Which stop the rider would board at. */
function SourceDistance({ booking: { source, sourceStop }, shuttleStops }: ShuttleSearch) {
  const theme = useTheme();
  if (!source || shuttleStops.loading || shuttleStops.unavailable) return null;
  const { lat = 0, lng = 0 } = source;
  const metres = sourceStop && Math.round(distanceMetres({ lat, lon: lng }, sourceStop));
  if (metres === 0) return null;
  return (
    <Text
      testID="shuttle-boarding-stop"
      textKey={sourceStop ? texts.ShuttleBoardNear : texts.ShuttleNoStopNear}
      args={sourceStop && metres ? [sourceStop.name, formatDistance(metres, 'Meter')] : undefined}
      type="body-6"
      tone={sourceStop ? 'muted' : 'danger'}
      numberOfLines={1}
      style={theme.style('pl-11 pb-1.5 -mt-1')}
    />
  );
}

function SourceDestConnector() {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center')}>
      <View style={theme.style('w-8 items-center')}>
        <View style={theme.style('w-0.5 h-3 bg-line')} />
      </View>
      <View style={theme.style('flex-1 h-px ml-3 bg-line')} />
    </View>
  );
}

/** From where and to where. */
export function ShuttleSearchFields(search: ShuttleSearch) {
  const theme = useTheme();
  const { booking, activeField, text, focus, handleQueryChange } = search;
  const row = (field: ShuttleField) => (
    <View style={theme.style('flex-row items-center')}>
      <View style={theme.style('w-8 items-center')}>
        <View
          style={theme.style(
            'w-3 h-3 border-4',
            field === 'source' ? 'rounded-full border-success' : 'rounded-sm border-danger',
          )}
        />
      </View>
      <StopInput
        testID={`shuttle-${field}`}
        place={booking[field] ?? null}
        placeholder={field === 'source' ? texts.ShuttleFrom : texts.ShuttleTo}
        isActive={activeField === field}
        text={activeField === field ? text : undefined}
        onFocus={() => focus(field)}
        onChangeText={handleQueryChange}
      />
    </View>
  );
  return (
    <View style={theme.style('mx-4 p-2 rounded-2xl bg-surface border border-line')}>
      {row('source')}
      <SourceDistance {...search} />
      <SourceDestConnector />
      {row('destination')}
    </View>
  );
}
