/*
 * Holds two questions about a leg: what the rider is doing on it, and at which station they are.
 * Both draw their answers as rows of TransitOptionItem in the common sheet frame. The first turns
 * the leg into options by its mode and reports the chosen status with the leg's order. The second
 * starts from a short list of stations, can widen it to the whole route, and reports the chosen
 * stop. Neither changes the journey itself; the callbacks do that.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { goesBy, type LiveJourneyLeg, type RouteStop, TAXI_MODES } from '../../journey/live-leg';
import type { LegUpdate } from '../../live/engine/handlers/leg-handlers';
import { destinationName, modeWord, originName } from '../../live/engine/props/live-words';
import { getFilteredMetroStations, type StatusKind } from '../../live/engine/props/overview-props';
import { screenTexts as texts } from '../../live/screen-texts';
import { StatusTile } from '../pieces/status-look';
import { PopUpModalConfig } from './PopUpModalConfig';

interface TransitOption {
  /**
   * What is reported when the option is chosen. The icon is only for show and may differ: walking
   * reports INVEHICLE under the WALK icon.
   */
  status: LegUpdate['status'];
  icon: StatusKind;
  titleTextKey: TextKey;
  titleArgs: string[];
}

/**
 * Gives the answers that fit the leg's mode, in the order shown. Within one list each status may
 * occur only once, since the sheet uses it as the row's key and test ID.
 */
function optionsOf(leg: LiveJourneyLeg): TransitOption[] {
  const option = (
    status: LegUpdate['status'],
    icon: StatusKind,
    titleTextKey: TextKey,
    ...titleArgs: string[]
  ) => ({ status, icon, titleTextKey, titleArgs });
  const [from, to, mode] = [originName(leg), destinationName(leg), modeWord(leg)];
  // Taxi modes are tested first and offer waiting as the sole answer. The arguments follow the
  // order of the text's placeholders, here the mode and then the origin.
  if (goesBy(leg, TAXI_MODES)) return [option('WAITING', 'WAITING', texts.IAmWaitingFor, mode, from)];
  // A walk has nothing to wait for, so it offers being under way and having arrived, which reports
  // COMPLETED.
  if (leg.transitMode === 'WALK')
    return [
      option('INVEHICLE', 'WALK', texts.IAmWalkingTo, to),
      option('COMPLETED', 'DESTINATION', texts.IReached, to),
    ];
  if (leg.transitMode === 'BUS')
    return [
      option('WAITING', 'WAITING', texts.IAmWaitingForBusIn, from),
      option('INVEHICLE', 'BUS', texts.IAmCurrentlyTravellingInBus, mode),
    ];
  // All remaining modes end with EXITSTATION and not COMPLETED: at this point the rider is at the
  // station. The leg's own mode serves as the icon for riding.
  return [
    option('WAITING', 'WAITING', texts.IAmWaitingAt, from),
    option('INVEHICLE', leg.transitMode, texts.IAmCurrentlyTravellingIn, mode),
    option('EXITSTATION', 'DESTINATION', texts.IAmAtStation, to, mode),
  ];
}

export function TransitOptionItem({
  testID,
  chosen,
  title,
  picture,
  onSelect,
}: {
  testID: string;
  /** What the press is logged with. */
  chosen: Record<string, string>;
  /**
   * Already translated, because stations pass a name and not a text key.
   */
  title: string;
  picture: ReactNode;
  onSelect(): void;
}) {
  const theme = useTheme();
  return (
    <Pressable
      testID={testID}
      eventName="transit-option"
      eventProps={chosen}
      accessibilityRole="button"
      onPress={onSelect}
      style={({ pressed }) =>
        theme.style(
          'min-h-14 flex-row items-center gap-3 px-3 py-2 rounded-2xl',
          pressed ? 'bg-infoSoft' : 'bg-page',
        )
      }
    >
      {picture}
      <Text textWithoutTranslation={title} type="subhead-3" numberOfLines={2} style={theme.style('flex-1')} />
      <LineIcon name="chevron-right" size={18} color={theme.faint} />
    </Pressable>
  );
}

/** The rider says where on one leg they are. */
export function UpdateTransitBottomSheet({
  leg,
  onLegUpdate,
}: {
  leg: LiveJourneyLeg;
  /**
   * Gets the order of the leg shown, so the caller needn't remember which leg was asked about.
   */
  onLegUpdate(update: LegUpdate): void;
}) {
  const t = useTranslate();
  return (
    <PopUpModalConfig
      testID="update-transit"
      sheetRef={useRefsContext().liveJourneyUpdateTransitBottomSheetRef}
      title={t(texts.WhereAreYouNow)}
    >
      {optionsOf(leg).map(({ status, icon, titleTextKey, titleArgs }) => (
        <TransitOptionItem
          key={status}
          testID={`transit-option-${status}`}
          chosen={{ status }}
          title={t(titleTextKey, titleArgs)}
          picture={<StatusTile kind={icon} size={36} />}
          onSelect={() => onLegUpdate({ legOrder: leg.staticInfo.legOrder, status })}
        />
      ))}
    </PopUpModalConfig>
  );
}

interface MetroConfirmLocationProps {
  leg: LiveJourneyLeg;
  /**
   * Gets the whole stop from the route, not just its code.
   */
  onStationConfirm(station: RouteStop): void;
  onClose(): void;
}

/** Asks at which station the rider is, from which the app works out their train. */
export function MetroConfirmLocation({ leg, onStationConfirm, onClose }: MetroConfirmLocationProps) {
  const t = useTranslate();
  const theme = useTheme();
  const [showsAll, setShowsAll] = useState(false);
  const { onRouteStops, lineColor } = leg.staticInfo;
  // The stop that the live data reports comes first; failing that, the first of the possible
  // check-in stations. Both may be missing, and then the filter gets undefined.
  const likely = getFilteredMetroStations(
    onRouteStops,
    leg.realTimeInfo.currentStop ?? leg.realTimeInfo.possibleCheckInStations?.[0],
  );
  // The link to all stations shows only while this list is shorter than the route. With 12 stops
  // and 4 likely ones it appears, as 4 < 12; after the press all 12 are listed and it goes away.
  // It is also absent when the filter already returns the full route.
  const stations = showsAll ? onRouteStops : likely;
  return (
    <PopUpModalConfig
      testID="confirm-station"
      sheetRef={useRefsContext().liveJourneyMetroConfirmLocationBottomSheetRef}
      title={t(texts.WhichStationAreYouAt)}
      onClosePress={onClose}
    >
      {stations.map((station, i) => (
        <TransitOptionItem
          key={station.stopCode}
          testID={`confirm-station-${i}`}
          chosen={{ stopCode: station.stopCode }}
          title={station.name ?? station.stopCode}
          picture={
            <View
              style={[theme.style('w-4 h-4 mx-1 rounded-full border-4'), { borderColor: lineColor?.[0] }]}
            />
          }
          onSelect={() => onStationConfirm(station)}
        />
      ))}
      {stations.length < onRouteStops.length && (
        <Button
          type="link"
          testID="all-stations"
          textKey={texts.AllStations}
          onPress={() => setShowsAll(true)}
        />
      )}
    </PopUpModalConfig>
  );
}
