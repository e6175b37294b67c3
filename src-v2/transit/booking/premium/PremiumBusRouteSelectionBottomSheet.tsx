/*
 * Draws a sheet with one row for each given route, and hands the pressed one to its caller. It
 * keeps no state, so the caller decides when it is mounted and has to take it away in onClose.
 */
import { View } from 'react-native';
import type { TransportRoute } from '@/api/entities/transit/public-transport-data';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { premiumTexts } from '../../buses/premium/premium-texts';
import { ModeTile } from '../../modes/ModeIcon';

/**
 * The code of a route serves as its key in the list, so the codes must differ. The names may
 * repeat, as the directions of one bus do.
 */
interface RouteSelectionProps {
  routes: readonly TransportRoute[];
  onChoose(route: TransportRoute): void;
  onClose(): void;
}

/** Premium routes to choose from, each with its direction. */
export function PremiumBusRouteSelectionBottomSheet({ routes, onChoose, onClose }: RouteSelectionProps) {
  const theme = useTheme();
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame titleKey={premiumTexts.PremiumWhichWay} testID="premium-routes">
        {routes.map(route => (
          <Pressable
            key={route.code}
            testID="premium-route"
            eventName="premium-route"
            accessibilityRole="button"
            onPress={() => {
              // Closes before it reports the choice, so that whatever the caller opens for the
              // route comes after the request to close this sheet.
              onClose();
              onChoose(route);
            }}
            style={theme.style('flex-row items-center gap-3 p-3 rounded-2xl border border-line')}
          >
            <ModeTile type="bus" />
            <View style={theme.style('flex-1')}>
              <Text textWithoutTranslation={route.shortName} type="callout-1" />
              <Text textWithoutTranslation={route.longName} type="body-4" tone="muted" />
            </View>
            <LineIcon name="chevron-right" size={18} color={theme.faint} />
          </Pressable>
        ))}
      </SheetFrame>
    </ShownSheet>
  );
}
