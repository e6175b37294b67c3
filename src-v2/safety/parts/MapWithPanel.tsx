/*
 * Lays a back button, a recenter button and a bottom panel over a map, and keeps the map's padding
 * in step with the panel. Layout drives this: the upper area reports its lower edge to
 * sheetAnimatedPosition, and the panel reports its height to keepClear, which pads the map and may
 * recenter it. The wrappers around the buttons are "box-none", so touches between the controls
 * reach the map.
 */
import { type ReactNode, use } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { TargetIcon } from '@/maps/controls/TargetIcon';
import { MapContext } from '@/maps/map-context';
import { mapsLabels } from '@/maps/maps-labels';

/**
 * Makes both floating buttons circles: the radius is half the side, and without horizontal padding
 * the icon has the full 44 to sit in.
 */
const round = {
  width: 44,
  height: 44,
  paddingHorizontal: 0,
  borderRadius: 22,
  borderWidth: 0,
  ...floatingShadow,
};

function RecenterButtonInner({ testID, onPress }: { testID: string; onPress(): void }) {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <Button
      testID={testID}
      type="secondary"
      size="md"
      accessibilityLabel={t(mapsLabels.RecenterToCurrentLocation)}
      prefix={<TargetIcon color={theme.text} />}
      style={round}
      onPress={onPress}
    />
  );
}

export interface MapWithPanelProps {
  testID: string;
  onBack(): void;
  recenter: { testID: string; onPress(): void };
  /** Stands beside "Back". */
  news?: ReactNode;
  /** Goes along with the panel's top edge. */
  sheetAnimatedPosition?: SharedValue<number>;
  /** Lies across the panel's top. */
  banner?: ReactNode;
  children: ReactNode;
}

/** On a map lower than this, the label of the topmost pin may get under what stands beside "Back". */
const LOW_MAP = 320;

/**
 * What floats over a map that shows one person: back, recenter, and a panel at the
 * bottom. For inside a `MapProvider`.
 */
export function MapWithPanel({
  testID,
  onBack,
  recenter,
  news,
  sheetAnimatedPosition,
  banner,
  children,
}: MapWithPanelProps) {
  // The key 'Back' and the recenter label are spoken only, since both buttons show just an icon.
  const t = useTranslate();
  const theme = useTheme();
  // The top inset pushes the buttons down, by at least 16. The bottom inset pads the scrolled
  // contents, so the panel's surface still reaches the screen's edge.
  const { top, bottom } = useSafeAreaInsets();
  // Serves two limits: the panel may take up to 66% of it, and what the panel leaves free is
  // compared with LOW_MAP.
  const { height } = useWindowDimensions();
  const { mapRef } = use(MapContext);
  // Runs at each layout of the panel, so also when it grows or shrinks. The recentering is left
  // out after a gesture, so that the map doesn't jump away from where the rider moved it. Without
  // a map the padding calls are skipped, but recenter.onPress still runs, because the negated
  // undefined is true; it has to cope with that.
  const keepClear = (panelHeight: number) => {
    mapRef.current?.addStaticMapPadding({ bottom: panelHeight });
    // Hides the inset of the same name within this function. In a window 800 high, a panel of 400
    // leaves 400 and gives 150; a panel of 500 leaves 300, below LOW_MAP, and gives 100, so that a
    // low map keeps more room for its contents.
    const top = height - panelHeight < LOW_MAP ? 100 : 150;
    // The extra 40 at the bottom keeps what is fitted into view off the panel's edge.
    mapRef.current?.addMapPadding({ top, left: 60, right: 60, bottom: panelHeight + 40 });
    // The panel grows as its contents arrive, and would cover the person.
    if (!mapRef.current?.currentRegion.current.isGesture) recenter.onPress();
  };
  return (
    <View
      testID={testID}
      pointerEvents="box-none"
      style={[theme.style('flex-1'), { paddingTop: Math.max(top, 16) }]}
    >
      <View
        pointerEvents="box-none"
        onLayout={({ nativeEvent: { layout } }) => sheetAnimatedPosition?.set(layout.y + layout.height)}
        style={theme.style('flex-1')}
      >
        <View pointerEvents="box-none" style={theme.style('flex-1 flex-row items-start gap-2 px-4')}>
          <Button
            testID={`${testID}-back`}
            type="secondary"
            size="md"
            accessibilityLabel={t('Back')}
            prefix={<LineIcon name="arrow-left" size={20} />}
            style={round}
            onPress={onBack}
          />
          <View pointerEvents="box-none" style={theme.style('flex-1')}>
            {news}
          </View>
        </View>
        <View pointerEvents="box-none" style={theme.style('items-end p-4')}>
          <RecenterButtonInner {...recenter} />
        </View>
      </View>
      <View
        onLayout={({ nativeEvent }) => keepClear(nativeEvent.layout.height)}
        style={[
          theme.style('overflow-hidden rounded-t-3xl bg-surface'),
          floatingShadow,
          { maxHeight: height * 0.66 },
        ]}
      >
        {banner}
        <ScrollView
          tabIndex={0}
          contentContainerStyle={[
            theme.style('gap-4 px-4', banner ? 'pt-1' : 'pt-5'),
            { paddingBottom: bottom },
          ]}
        >
          {children}
        </ScrollView>
      </View>
    </View>
  );
}
