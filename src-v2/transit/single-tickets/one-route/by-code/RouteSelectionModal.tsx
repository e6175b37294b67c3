/*
 * Shows a button with the name of the current route and, after a press, a sheet with one row for
 * each route of the bus. Routes and current index come from usePickStops, and a chosen row goes
 * back there as an index in SELECT_ROUTE. Whether the sheet is open is the only state kept here.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readable } from '../../../live/engine/legs/leg-descriptions';
import { ModeTile } from '../../../modes/ModeIcon';
import { oneRouteTexts as texts } from '../one-route-texts';
import type { usePickStops } from './use-pick-stops';

/** Two routes are the directions of one line, which the direction row switches. Only more need a list. */
const DIRECTIONS = 2;

/** The button that lists the routes of the bus, where there are more than its two directions. */
export function RouteSelectionModal({ pick }: { pick: ReturnType<typeof usePickStops> }) {
  // The rows below map this same array, so the index of a row is valid for SELECT_ROUTE as it is.
  // Sorting or filtering the rows alone would select the wrong route.
  const { routes, currentRouteIndex, mpDispatch } = pick;
  const theme = useTheme();
  // The sheet is mounted only while this is true, so closing it means setting this back.
  const [isOpen, setIsOpen] = useState(false);
  // Has to stand after the hooks: the number of routes can change between renders, and React needs
  // the same hooks each time. Two routes render nothing, three bring the button.
  if (routes.length <= DIRECTIONS) return null;
  return (
    <>
      <Button
        type="secondary"
        size="md"
        testID="choose-route"
        text={routes[currentRouteIndex]?.shortName}
        suffix={<LineIcon name="chevron-down" size={16} />}
        onPress={() => setIsOpen(true)}
      />
      {isOpen && (
        <ShownSheet onClose={() => setIsOpen(false)}>
          <SheetFrame titleKey={texts.RoutesOfThisBus} testID="route-selection">
            {routes.map((route, index) => (
              <Pressable
                key={route.code}
                testID={`route-option-${route.code}`}
                eventName="route-option"
                accessibilityRole="radio"
                aria-checked={index === currentRouteIndex}
                onPress={() => {
                  // Also runs for the route that is already current, so a press on any row closes
                  // the sheet.
                  setIsOpen(false);
                  // Leads to showRoute in the hook, which tells the rider if their boarding stop
                  // changed along with the route.
                  mpDispatch({ type: 'SELECT_ROUTE', index });
                }}
                style={theme.style(
                  'flex-row items-center gap-3 p-3 rounded-2xl border',
                  index === currentRouteIndex ? 'border-primary' : 'border-line',
                )}
              >
                <ModeTile type="bus" size={36} />
                <View style={theme.style('flex-1')}>
                  <Text textWithoutTranslation={route.shortName} type="subhead-1" />
                  <Text
                    textWithoutTranslation={readable(route.longName)}
                    type="body-4"
                    tone="muted"
                    numberOfLines={1}
                  />
                </View>
                {index === currentRouteIndex && <LineIcon name="check" size={20} color={theme.primary} />}
              </Pressable>
            ))}
          </SheetFrame>
        </ShownSheet>
      )}
    </>
  );
}
