import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { useTheme } from '@/design/theme/theme';
import { PointersView } from '../parts/PointersView';
import { safetyTexts as texts } from '../safety-texts';
import { selectOpenReports } from '../sos/reports-slice';
import { MarkSafeButton } from './MarkSafeButton';

/**
 * A call for help or a recording has alerted the safety team. Whoever follows the rider sees that
 * until they say that they are safe.
 */
export function AlertedTeam() {
  const theme = useTheme();
  const isAlerted = useAppSelector(state => selectOpenReports(state).length > 0);
  if (!isAlerted) return null;
  return (
    <View
      testID="safety-team-alerted"
      style={theme.style('gap-3 p-4 rounded-2xl border border-line bg-surface')}
    >
      <PointersView
        pointerIcon="shield"
        pointerColor={theme.danger}
        descriptionTextKey={texts.SosTeamWasAlerted}
      />
      <MarkSafeButton />
    </View>
  );
}
