/*
 * Shows a row that opens a sheet for entering routes, each a pair of stops. The routes, their
 * limits and the saving live in useSetPreferredRoute; the sheet only draws them and passes taps
 * on. Tapping a field records which row and side is being picked, which opens SourcePickerSheet
 * over the sheet, and the chosen stop goes back into the form under that same row and side.
 * Nothing is sent before the save button is pressed.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { IconButton } from '@/design/button/IconButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { passTexts as texts } from '../../passes/pass-texts';
import { searchTexts } from '../../search/search-texts';
import { SourcePickerSheet } from '../../search/source-picker/SourcePickerSheetContent';
import { type PreferredRoute, useSetPreferredRoute } from './use-set-preferred-route';

interface PreferredRoutesProps {
  /**
   * The id of the purchased pass, not its passNumber, which the activation in PurchasedPassFlow
   * uses.
   */
  purchasedPassId: string;
}

/**
 * The side indexes a route, sideKeys and the test ids alike. The picker treats whatever isn't
 * 'source' as the destination, so a third side would need a case of its own there.
 */
type Side = keyof PreferredRoute;

/**
 * Each text is used twice: as the prompt in an empty field and as the title of the picker that the
 * field opens.
 */
const sideKeys = { source: texts.PreferredRouteFrom, destination: texts.PreferredRouteTo };

/**
 * What remains after onClose is taken out is the hook's argument. The stop list is built through a
 * Map keyed by name: of several stations with one name the last is kept, so three entries named A,
 * B, A give two choices, sorted by name. The picker hands back that kept station.
 */
function PreferredRoutesSheet({ onClose, ...pass }: PreferredRoutesProps & { onClose(): void }) {
  const theme = useTheme();
  const form = useSetPreferredRoute(pass);
  // Undefined means that no picker is open. The row and side sit in one object, so that row 0
  // still counts as picking; a bare index of 0 would be falsy.
  const [picking, setPicking] = useState<{ index: number; side: Side }>();
  // Only names are sent, so the stops on both sides of a road are one choice.
  const stops = [...new Map(form.stations.map(station => [station.name, station])).values()].sort((a, b) =>
    a.name.localeCompare(b.name),
  );

  // Called as a plain function and not used as a component, so React doesn't take it for a new
  // component type on each render and remount the fields. A chosen stop shows its name
  // untranslated; an empty side shows the muted prompt.
  const field = (route: PreferredRoute, index: number, side: Side) => (
    <Pressable
      testID={`preferred-${side}-${index}`}
      eventName={`preferred-${side}-${index}`}
      accessibilityRole="button"
      onPress={() => setPicking({ index, side })}
      style={theme.style('min-h-12 flex-row items-center gap-2 px-3 rounded-xl bg-surface')}
    >
      <LineIcon name={side === 'source' ? 'bus' : 'pin'} size={18} color={theme.muted} />
      <Text
        textKey={route[side] ? undefined : sideKeys[side]}
        textWithoutTranslation={route[side]?.name}
        type="body-1"
        tone={route[side] ? 'text' : 'muted'}
        style={theme.style('flex-1')}
      />
    </Pressable>
  );

  // The picker is a sibling after the routes sheet, so the sheet and its form stay mounted while a
  // stop is chosen. If the picked row doesn't exist, the optional chaining gives no selected
  // station instead of throwing.
  return (
    <>
      <ShownSheet onClose={onClose}>
        <SheetFrame titleKey={texts.SetPreferredRoutes} testID="preferred-routes">
          <Text textKey={texts.SetPreferredRoutesDetail} type="body" tone="muted" />
          {form.routes.map((route, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a row is its place
            <View key={index} style={theme.style('gap-2 p-3 rounded-[20px] bg-page')}>
              <View style={theme.style('flex-row items-center justify-between pl-1')}>
                <Text textKey={texts.PreferredRouteNumber} args={[index + 1]} type="callout-2" />
                <IconButton
                  icon="trash"
                  size={36}
                  labelKey={texts.RemovePreferredRoute}
                  id={`preferred-remove-${index}`}
                  onPress={() => form.removeRoute(index)}
                />
              </View>
              {field(route, index, 'source')}
              {field(route, index, 'destination')}
            </View>
          ))}
          {form.canAddRoute && (
            <Button
              type="link"
              textKey={texts.AddPreferredRoute}
              testID="preferred-add"
              onPress={form.addRoute}
            />
          )}
          {form.hasFailed && (
            <Text
              role="alert"
              aria-live="assertive"
              textKey={texts.PreferredRoutesNotSaved}
              type="body-1"
              tone="danger"
            />
          )}
          <Button
            textKey={texts.SavePreferredRoutes}
            testID="preferred-save"
            disabled={!form.canSubmit}
            isLoading={form.isSubmitting}
            onPress={form.handleSubmit}
          />
        </SheetFrame>
      </ShownSheet>
      {picking && (
        <SourcePickerSheet
          titleKey={sideKeys[picking.side]}
          searchKey={searchTexts.TransitSearchForBusStop}
          stationsList={stops}
          selectedStation={form.routes[picking.index]?.[picking.side] ?? undefined}
          onSelectStation={stop =>
            (picking.side === 'source' ? form.updateSource : form.updateDestination)(picking.index, stop)
          }
          onClose={() => setPicking(undefined)}
        />
      )}
    </>
  );
}

/** Asks the holder of a pass for the routes that they usually take. */
export function PreferredRoutes(props: PreferredRoutesProps) {
  const theme = useTheme();
  // The sheet is mounted only while this is true, so the form hook doesn't run for a pass whose
  // row is merely shown.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Pressable
        testID="pass-preferred-routes"
        eventName="pass-preferred-routes"
        accessibilityRole="button"
        onPress={() => setIsOpen(true)}
        style={theme.style('flex-row items-center gap-3 p-4 rounded-[20px] border border-line bg-surface')}
      >
        <LineIcon name="map" />
        <Text textKey={texts.SetPreferredRoutes} type="callout-1" style={theme.style('flex-1')} />
        <LineIcon name="chevron-right" size={18} color={theme.muted} />
      </Pressable>
      {isOpen && <PreferredRoutesSheet {...props} onClose={() => setIsOpen(false)} />}
    </>
  );
}
