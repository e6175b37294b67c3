/*
 * Offers a button that opens a picker of stations and sends the picked code out as the new source
 * of leg 0. The ride isn't changed here: it comes back through the props once its owner has
 * handled the action.
 */
import { useState } from 'react';
import { Button } from '@/design/button/Button';
import { isOnRails } from '../../modes/modes';
import { usePublicTransportData } from '../../network/use-public-transport-data';
import { pickerTexts, SourcePickerSheet } from '../../search/source-picker/SourcePickerSheetContent';
import type { SingleMode } from './use-single-mode-flow';

/** Lets a ride by metro or train begin at any other station of its network. */
export function EditSource({ ride }: { ride: SingleMode }) {
  const [isOpen, setIsOpen] = useState(false);
  const { data } = usePublicTransportData();
  const { vehicleType, toStationCode } = ride.codes;
  // Stations under a parent stop are left out, and so is the destination, as a ride can't begin
  // where it ends. The sort works on the array that filter made, so the shared station data keeps
  // its order.
  const stations = (data?.stations ?? [])
    .filter(
      station =>
        station.vehicleType.toUpperCase() === vehicleType &&
        !station.parentStopCode &&
        station.code !== toStationCode,
    )
    .sort((a, b) => a.name.localeCompare(b.name));
  // Stands below the hooks, which must run on each render. Stations that haven't loaded give an
  // empty list and thus no button.
  if (!isOnRails({ vehicleType }) || stations.length === 0) return null;
  return (
    <>
      <Button
        type="secondary"
        size="md"
        textKey={pickerTexts.EditSource}
        testID="edit-source-station"
        onPress={() => setIsOpen(true)}
      />
      {isOpen && (
        <SourcePickerSheet
          stationsList={stations}
          selectedStation={ride.stops.originStop}
          onSelectStation={({ code }) =>
            ride.mpDispatch({
              type: 'CONFIRM_METRO_ROUTE',
              legOrder: 0,
              stations: { newSourceStopCode: code },
            })
          }
          onClose={() => setIsOpen(false)}
        />
      )}
    </>
  );
}
