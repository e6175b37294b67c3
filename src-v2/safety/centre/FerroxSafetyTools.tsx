/*
 * Lays out the safety actions that `useSafetyCentre` resolves and mounts the sheets that those
 * actions open. The hook is called once at the top, and its result is passed down as `vm`, so the
 * buttons and the sheets work on the same state. Each group is reshaped to the props of its own
 * component on the way, with the press handler chosen anew at each render.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { SafetyActionRows } from '../parts/SafetyActionRow';
import { SafetyCard } from '../parts/SafetyCard';
import { ToolCenterCard } from '../parts/ToolCenterCard';
import type { SosRide } from '../sos/sos-slice';
import {
  type ResolvedSafetyCentreOption,
  SAFETY_ICON_COLOR,
  type SafetyCentreAction,
} from './centre-actions';
import { useSafetyCentre } from './use-safety-centre';

interface CentreProps {
  vm: ReturnType<typeof useSafetyCentre>;
}

/**
 * An active action uses `onPressActive` if it has one, and otherwise falls back to `onPress`. A
 * playing siren therefore gets its stop handler from the same button that started it.
 */
const pressOf = ({ isActive, onPressActive, onPress }: SafetyCentreAction) =>
  (isActive && onPressActive) || onPress;

/**
 * The index keeps keys unique when a group names an id twice: 'playSiren' in places 0 and 1 gives
 * 'playSiren-0' and 'playSiren-1'. `onPress` must follow the spread, or the action's own handler
 * would win.
 */
const keyed = (options: readonly ResolvedSafetyCentreOption[]) =>
  options.map(({ id, action }, index) => ({ key: `${id}-${index}`, ...action, onPress: pressOf(action) }));

/** The first group as cards, the second as buttons, the third as rows. */
function SafetyCentreTools({ vm }: CentreProps) {
  const theme = useTheme();
  // Rows know the same data under other names. The spread comes first so that the chosen handler
  // and the picture or icon element replace the raw fields.
  const rows = vm.tertiary.map(({ action }) => ({
    ...action,
    onPress: pressOf(action),
    icon: action.picture ?? <LineIcon name={action.icon} size={22} color={SAFETY_ICON_COLOR} />,
    titleTextKey: action.labelTextKey,
    titleArgs: action.labelArgs,
    titleBadge: action.badge,
  }));
  return (
    <View style={theme.style('gap-3')}>
      <View style={theme.style('flex-row gap-2')}>
        {keyed(vm.primary).map(({ key, testID, icon, ...action }) => (
          <ToolCenterCard
            key={key}
            {...action}
            id={testID}
            imgSrc={icon}
            imgFill={action.ctaBgColor ?? SAFETY_ICON_COLOR}
          />
        ))}
      </View>
      {keyed(vm.secondary).map(({ key, testID, icon, labelTextKey, labelArgs, ctaBgColor, onPress }) => (
        <Button
          key={key}
          testID={testID}
          type="secondary"
          textKey={labelTextKey}
          args={labelArgs}
          bgColor={ctaBgColor}
          textColor={ctaBgColor && theme.onInverse}
          prefix={<LineIcon name={icon} size={20} color={ctaBgColor ? theme.onInverse : SAFETY_ICON_COLOR} />}
          onPress={onPress}
        />
      ))}
      {rows.length > 0 && (
        <SafetyCard>
          <SafetyActionRows rows={rows} />
        </SafetyCard>
      )}
    </View>
  );
}

/**
 * The sheets are already built elements, so they are returned as they are.
 */
const SafetyCentreAudioModals = ({ vm }: CentreProps) => vm.audioSheets;

/** The safety centre's actions, in the centre and on the screen of a running SOS. */
export function FerroxSafetyTools({ ride }: { ride: SosRide }) {
  const vm = useSafetyCentre(ride);
  return (
    <>
      <SafetyCentreTools vm={vm} />
      <SafetyCentreAudioModals vm={vm} />
      {vm.sharingSheets}
    </>
  );
}
