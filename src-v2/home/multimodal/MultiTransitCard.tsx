/*
 * Shows the given ways of travelling as a row of equal tiles, each a coloured disc with an icon
 * and a name. The card opens nothing itself: a press gives a short haptic and passes the mode's
 * name to the caller. Names come from `transitModes`, colours and icons from the transit types
 * that modes are mapped to here.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { hapticEffect } from '@/design/press/haptics';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ModeIcon } from '@/transit/modes/ModeIcon';
import { MODES, type TransitType } from '@/transit/modes/modes';
import { type TransitModeName, transitModes } from '../modes/transit-modes';
import { multimodalTexts as texts } from './multimodal-texts';

/**
 * A mode without an entry, such as `Pass`, gets the pass icon on a lilac disc. `Taxi` and `Auto`
 * share one type, so they look alike but for their names.
 */
const types: Partial<Record<TransitModeName, TransitType>> = {
  Bus: 'bus',
  Metro: 'metro',
  Train: 'train',
  Taxi: 'auto',
  Auto: 'auto',
};

/** The same for each way of travelling. */
const CLICK_EVENT = '6bed28c5-83bc-4870-96da-43333696b5d0';

interface MainServiceCardProps {
  mode: TransitModeName;
  /**
   * Gets the name of the mode that was pressed; what opens is up to the caller.
   */
  onPressModes(mode: TransitModeName): void;
}

/** One way of travelling, as a disc with its name. */
function MainServiceCard({ mode, onPressModes }: MainServiceCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  const type = types[mode];
  // `Taxi` has a text of its own on this card, whatever its `labelKey` says. The label is
  // translated here, which is why it is drawn with `textWithoutTranslation`.
  const label = t(mode === 'Taxi' ? texts.AutoCab : transitModes[mode].labelKey);
  return (
    <ScalePressable
      testID={`transit_mode_${mode}`}
      eventName={CLICK_EVENT}
      onPress={() => {
        // Comes first, so the press is felt before the caller starts to leave the screen.
        hapticEffect('selection');
        onPressModes(mode);
      }}
      containerStyle={theme.style('flex-1')}
      style={theme.style('items-center gap-1.5 py-1')}
    >
      <View
        style={[
          theme.style('rounded-full items-center justify-center'),
          { width: 50, height: 48, backgroundColor: type ? MODES[type].background : '#E4DAFB' },
        ]}
      >
        {type ? (
          <ModeIcon type={type} size={24} color={MODES[type].color} />
        ) : (
          <LineIcon name="pass" color="#4A2A97" />
        )}
      </View>
      <Text textWithoutTranslation={label} type="body-1" numberOfLines={1} />
    </ScalePressable>
  );
}

interface MultiTransitCardProps {
  /**
   * Shown in the given order. A name mustn't occur twice, since it is also the React key of its
   * tile.
   */
  transitModes: readonly TransitModeName[];
  onPressModes(mode: TransitModeName): void;
}

/** The ways of travelling for which tickets and rides are sold on their own. */
export function MultiTransitCard({ transitModes: modes, onPressModes }: MultiTransitCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <View
      role="group"
      accessibilityLabel={t(texts.TransitModeOptions)}
      style={theme.style('flex-row gap-3.5 px-3 py-3 rounded-[20px] border border-line bg-surface')}
    >
      {modes.map(mode => (
        <MainServiceCard key={mode} mode={mode} onPressModes={onPressModes} />
      ))}
    </View>
  );
}
