/*
 * Lays out the sheet for a search that has ended: an icon if there is one, a title, a description
 * and whatever the caller adds, with the buttons in the footer. The caller supplies the texts and
 * the button that searches again, and tells through isSearching that a new search is under way.
 * Until that is over, neither the last button nor the back press leaves the sheet.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { selectIsAmbulanceWanted } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { OpeningText } from '@/design/accessibility/OpeningText';
import { Button } from '@/design/button/Button';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import type { TextKey } from '@/i18n/english';
import { isAmbulance } from '../../search/options/service-tiers';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';
import { ambulanceTexts, callAmbulance } from '../call-ambulance';
import { backToRideOptions } from '../cancel/cancel-search';
import { WaitingSheet } from '../looking/WaitingSheet';

interface SearchEndProps {
  icon?: ReactNode;
  titleKey: TextKey;
  descriptionKey: TextKey;
  isSearching: boolean;
  searchButton: ReactNode;
  children?: ReactNode;
}

/** Says why no driver comes, and offers what the rider can do next. */
export function SearchEnd({
  icon,
  titleKey,
  descriptionKey,
  isSearching,
  searchButton,
  children,
}: SearchEndProps) {
  // Either sign is enough: the wish kept in the session, or a single ambulance among the selected
  // items.
  const isForAmbulance = useAppSelector(
    state => selectIsAmbulanceWanted(state) || selectSelectedPricingItems(state).some(isAmbulance),
  );
  const leave = () => backToRideOptions('search_ended');
  // True is returned in both cases, so a press during a search is taken without any effect.
  useDebounceBackPress(() => {
    if (!isSearching) leave();
    return true;
  });
  const footer = (
    <>
      {searchButton}
      {isForAmbulance && (
        <Button
          type="danger"
          textKey={ambulanceTexts.CallAmbulance}
          testID="call-ambulance"
          onPress={callAmbulance}
          style={tailwind.style('mt-2')}
        />
      )}
      <Button
        type="clear"
        size="md"
        textKey="ChooseAnotherRide"
        testID="choose-another-ride"
        disabled={isSearching}
        onPress={leave}
      />
    </>
  );
  // The children stand outside the live region, so a change in them isn't announced together with
  // the title and description.
  return (
    <WaitingSheet testID="search-end" footer={footer}>
      <View accessibilityLiveRegion="assertive" style={tailwind.style('gap-1')}>
        {icon && (
          <View aria-hidden style={tailwind.style('mb-2')}>
            {icon}
          </View>
        )}
        <OpeningText textKey={titleKey} type="title-3" accessibilityRole="header" level={1} />
        <Text textKey={descriptionKey} type="body-2" tone="muted" />
      </View>
      {children}
    </WaitingSheet>
  );
}
