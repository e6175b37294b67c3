import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { TextKey } from '@/i18n/english';
import { backToRideOptions } from '../cancel/cancel-search';

interface SearchEndProps {
  titleKey: TextKey;
  descriptionKey: TextKey;
  isSearching: boolean;
  onSearchAgain(): void;
  children?: ReactNode;
}

/** Says why no driver comes, and what gets the rider on. */
export function SearchEnd({
  titleKey,
  descriptionKey,
  isSearching,
  onSearchAgain,
  children,
}: SearchEndProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View testID="search-end" style={[tailwind.style('px-5 pt-6 gap-5'), { paddingBottom: bottom + 12 }]}>
      <View accessibilityLiveRegion="assertive">
        <Text textKey={titleKey} type="title-3" accessibilityRole="header" />
        <Text textKey={descriptionKey} type="body-2" tone="muted" style={{ marginTop: 4 }} />
      </View>
      {children}
      <View style={tailwind.style('gap-2')}>
        <Button
          textKey="SearchAgain"
          testID="search-again"
          eventName="search-again"
          isLoading={isSearching}
          onPress={onSearchAgain}
        />
        <Button
          type="clear"
          textKey="ChooseAnotherRide"
          testID="choose-another-ride"
          eventName="choose-another-ride"
          disabled={isSearching}
          onPress={() => backToRideOptions('search_ended')}
        />
      </View>
    </View>
  );
}
