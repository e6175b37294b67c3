/*
 * Lays out the frame that bus route screens share: a header with a close button, the route name
 * and its last stop, then the body, then a footer. A shimmer for the time in which the stops load
 * comes with it. Neither part holds state, so the caller decides what the body shows and what
 * leaving does.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { IconButton } from '@/design/button/IconButton';
import { Shimmer } from '@/design/loading/Shimmer';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { readable } from '../../live/engine/legs/leg-descriptions';
import { ModeTile } from '../../modes/ModeIcon';
import { oneRouteTexts as texts } from './one-route-texts';

interface RouteScreenProps {
  testID: string;
  /** The number of the line, as it stands on the bus. */
  routeName: string;
  /**
   * Where the route ends. The header leaves out its second line while this is undefined or empty.
   */
  lastStop?: string;
  action?: ReactNode;
  /**
   * Goes to the close button and to Screen, so that both ways out do the same.
   */
  onBack(): void;
  /** Sells the ride; it makes its own room at the edges. */
  footer?: ReactNode;
  children: ReactNode;
}

/** The frame of the screens on which a ride on one bus line is chosen. */
export function RouteScreen({
  testID,
  routeName,
  lastStop,
  action,
  onBack,
  footer,
  children,
}: RouteScreenProps) {
  const theme = useTheme();
  const header = (
    <View style={theme.style('flex-row items-center gap-3 px-4 pb-3')}>
      <IconButton icon="close" labelKey="Close" id={`${testID}-close`} onPress={onBack} />
      <ModeTile type="bus" size={36} />
      <View style={theme.style('flex-1')}>
        <Text
          textWithoutTranslation={routeName}
          type="subhead-700"
          accessibilityRole="header"
          numberOfLines={1}
        />
        {!!lastStop && (
          <Text
            textKey={texts.TowardsStop}
            args={[readable(lastStop) ?? '']}
            type="body-4"
            tone="muted"
            numberOfLines={1}
          />
        )}
      </View>
      {action}
    </View>
  );
  // The footer is a sibling of Screen and not its child, so it stays below the body. Scrolling and
  // padding are switched off in Screen, which leaves both to the children, such as the ScrollView
  // of a ride summary.
  return (
    <View style={{ flex: 1 }}>
      <Screen testID={testID} header={header} onBack={onBack} scrolls={false} isPadded={false}>
        {children}
      </Screen>
      {footer}
    </View>
  );
}

/** Stands where the stops will be. */
export function StopsPickerShimmer() {
  // The bars mean nothing to a screen reader, so the whole box is one accessible element with a
  // translated label.
  const theme = useTheme();
  const t = useTranslate();
  return (
    <View
      testID="stops-loading"
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t('Loading')}
      style={theme.style('mx-4 gap-4 p-4 rounded-2xl border border-line')}
    >
      <Shimmer width={100} height={16} borderRadius={8} />
      {[1, 2, 3].map(line => (
        <Shimmer key={line} width="100%" height={20} borderRadius={8} />
      ))}
    </View>
  );
}
