/*
 * Offers one button that starts the search for a destination and passes along where the press came
 * from.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { startSearch } from './start-search';

export function HomeSheetComponent() {
  return (
    <View style={{ padding: 20 }}>
      <Button
        testID="home_where_are_you_going"
        text="Where are you going?"
        onPress={() => startSearch({ source: 'wryg_searchInput' })}
      />
    </View>
  );
}
