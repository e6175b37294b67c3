/*
 * Shows a panel at the bottom of the screen with the reason for the restriction, the rider's own
 * items, safety banners where they are configured, and a way to log out. The panel is a plain
 * scroll view, not a draggable sheet, so two shared values stand in for a sheet's position and
 * index to keep the recenter button above it. Once the panel is measured, its layout callback
 * writes the real top edge into the position. The rider's items and the banners load lazily, each
 * behind its own boundary, apart from the notice and the logout button.
 */
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { lazyPart } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { LogoutModal } from '@/auth/LogoutModal';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { useTheme } from '@/design/theme/theme';
import { sheetShadow } from '@/design/tokens/shadows';
import { RecenterButton } from '@/maps/controls/RecenterButton';
import { HidingBoundary } from '../content/section/SectionSlot';
import { useRecenter } from '../map/use-recenter';
import { RestrictionNotice } from './RestrictionNotice';
import type { RestrictionType } from './restriction-content';

/**
 * A first guess at the panel's height, used until layout reports where it really begins.
 */
const USUAL_HEIGHT = 280;
/** Of the screen's height. */
const MOST_HEIGHT = 0.8;

const RidersOwn = lazyPart(async () => (await import('../held/RidersOwn')).RidersOwn);
const SafetyBanners = lazyPart(async () => (await import('../banners/CarouselClassic')).CarouselClassic);

/**
 * Stands in the home sheet's place. A rider who can't ride here still finds what they hold, and can log out.
 */
export function AccessRestricted({ restrictionType }: { restrictionType: RestrictionType }) {
  const theme = useTheme();
  const { height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const { logoutModalRef } = useRefsContext();
  // The panel's top edge, measured from the top: a window 800 high starts at 800 - 280 = 520. This
  // initial value counts on the first render only; after that onLayout moves the edge, also when
  // content that loads late makes the panel taller.
  const edge = useSharedValue(height - USUAL_HEIGHT);
  // Stays at 0, as this panel has no snap points to move between.
  const index = useSharedValue(0);
  const recenterLocation = useRecenter();
  const { safetyBanners } = useAppSelector(selectAppConfig).uiConfig;
  return (
    <>
      <RecenterButton
        sheetAnimatedIndex={index}
        sheetAnimatedPosition={edge}
        additionalOffset={12}
        onPress={() => recenterLocation()}
      />
      <ScrollView
        onLayout={({ nativeEvent }) => edge.set(nativeEvent.layout.y)}
        style={[
          theme.style('absolute left-0 right-0 bottom-0 bg-surface rounded-t-3xl'),
          { maxHeight: height * MOST_HEIGHT, ...sheetShadow },
        ]}
        contentContainerStyle={[theme.style('items-center px-4 pt-8'), { paddingBottom: bottom }]}
      >
        <RestrictionNotice restrictionType={restrictionType} style={theme.style('pb-4')} />
        <View style={theme.style('self-stretch -mx-4')}>
          <HidingBoundary name="what the rider holds">
            <RidersOwn />
          </HidingBoundary>
        </View>
        {safetyBanners && (
          <View style={theme.style('self-stretch -mx-4')}>
            <HidingBoundary name="safety banners">
              <SafetyBanners config={safetyBanners} />
            </HidingBoundary>
          </View>
        )}
        <Button
          testID="restricted-log-out"
          type="clear"
          textKey="Logout"
          onPress={() => logoutModalRef.current?.present()}
        />
      </ScrollView>
      <LogoutModal />
    </>
  );
}
