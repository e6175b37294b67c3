/*
 * Shows a notice while the metro, the trains or both are closed, and renders nothing while both
 * are open. Both checks run through useEachSecond, so the notice can come and go while the screen
 * stays open.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { useEachSecond } from '@/app/time/use-each-second';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { checkPtServiceable } from '@/places/resolve/transport-hours';
import { planningTexts as texts } from '../../journey/planning-texts';

/** Tells why no journey goes by metro or train at night. */
export function ClosedLinesNotice() {
  const theme = useTheme();
  const hours = useAppSelector(({ session }) => session.ptRestrictedHours);
  // Where no metro runs at all, none is closed for the night.
  const isMetroOpen = useEachSecond(() => checkPtServiceable(hours)?.isMetroServiceable ?? true);
  // Only a definite false counts as closed; a missing answer is taken as open, so no notice shows
  // without known hours.
  const areTrainsOpen = useEachSecond(() => checkPtServiceable(hours)?.isSubwayServiceable ?? true);
  if (isMetroOpen && areTrainsOpen) return null;
  // At least one is closed by now, so an open metro means that the trains are the closed ones.
  const textKey = isMetroOpen
    ? texts.TrainsClosedNow
    : areTrainsOpen
      ? texts.MetroClosedNow
      : texts.MetroAndTrainsClosedNow;
  return (
    <View
      testID="lines-closed"
      style={theme.style('flex-row items-center gap-2 p-3 rounded-2xl bg-warningSoft')}
    >
      <LineIcon name="clock" size={18} color={theme.warning} />
      <Text textKey={textKey} type="body-5" tone="warning" style={theme.style('flex-1')} />
    </View>
  );
}
