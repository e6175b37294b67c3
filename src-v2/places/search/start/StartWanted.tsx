/*
 * Shows one line with a pin that asks for the start, and nothing until the location check has
 * settled. The wording then follows from that check and from whether the session holds
 * coordinates: "Finding where you are…" appears only with location on and no coordinates yet.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { isLocationOff } from '../../location/location-permission';

const texts = defineTexts({
  FindingYouOrChooseStart: 'Finding where you are… or choose your start',
  ChooseYourStart: 'Choose your start',
});

/** Asks for the start where that comes first, since the phone hasn't found the rider yet. */
export function StartWanted() {
  const theme = useTheme();
  const isFound = useAppSelector(state => !!selectCurrentLocationCoords(state)?.coords);
  const [isOff, setIsOff] = useState<boolean>();
  useEffect(() => {
    // A check that fails counts as location off. Otherwise `isOff` would stay undefined and the
    // row would never appear.
    isLocationOff().then(setIsOff, () => setIsOff(true));
  }, []);
  if (isOff === undefined) return null;
  return (
    <View
      testID="start-wanted"
      accessibilityLiveRegion="polite"
      style={theme.style('flex-row items-center gap-2 mx-5 mt-3')}
    >
      <LineIcon name="pin" size={18} color={theme.muted} />
      <Text
        textKey={isOff || isFound ? texts.ChooseYourStart : texts.FindingYouOrChooseStart}
        type="body-1"
        tone="muted"
        style={theme.style('flex-1')}
      />
    </View>
  );
}
