/*
 * Renders one screen in four states of a query, with made-up query objects instead of requests.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { type Loadable, LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { Specimens } from '../Specimens';

const nothing = () => undefined;

/**
 * Each entry is laid over `isError: false` and an idle `refetch`, so it names just what differs;
 * `Loading` has neither data nor an error. The footer depends on `state.data`, and an empty array
 * is truthy, so 'Empty' and 'Loaded' get the button and the other two don't.
 */
const states: Record<string, Partial<Loadable<string[]>>> = {
  'Failed or offline': { isError: true },
  Empty: { data: [] },
  Loading: {},
  Loaded: { data: ['Cubbon Park', 'Majestic'] },
};

export function Screens() {
  const theme = useTheme();
  return Object.entries(states).map(([name, state]) => (
    <Specimens key={name} title={name}>
      <View style={theme.style('h-120')}>
        <Screen titleKey="RecentPlaces" footer={state.data && <Button textKey="Done" onPress={nothing} />}>
          <LoadedContent
            query={{ isError: false, refetch: nothing, ...state }}
            empty={{ icon: 'search', titleKey: 'NoPlacesFound', descriptionKey: 'NoPlacesFoundDescription' }}
          >
            {places => places.map(place => <Text key={place} textWithoutTranslation={place} type="body-2" />)}
          </LoadedContent>
        </Screen>
      </View>
    </Specimens>
  ));
}
