/*
 * Lists a place's sub-places in a sheet, one LinkRow each, and hands the chosen one to its caller.
 * It keeps no state and filters nothing.
 */
import { View } from 'react-native';
import type { TicketSubPlace } from '@/api/entities/transit/ticket-places';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { eventsTexts } from '../events-texts';
import { LinkRow } from './LinkRow';

interface LocationSelectionPopUpProps {
  subPlaces: readonly TicketSubPlace[];
  /**
   * The choice doesn't call onClose, so the receiver has to take the sheet down itself, as book
   * does in PlacePage.
   */
  onSelect(subPlace: TicketSubPlace): void;
  onClose(): void;
}

/** Asks at which jetty, hall or gate of a place the visit begins. */
export const LocationSelectionPopUp = ({ subPlaces, onSelect, onClose }: LocationSelectionPopUpProps) => (
  <ShownSheet onClose={onClose}>
    <SheetFrame testID="sub-places" titleKey={eventsTexts.ChooseStartingPoint}>
      <View>
        {subPlaces.map(subPlace => (
          <LinkRow
            key={subPlace.id}
            testID={`sub-place-${subPlace.id}`}
            title={subPlace.name}
            description={subPlace.description}
            onPress={() => onSelect(subPlace)}
          />
        ))}
      </View>
    </SheetFrame>
  </ShownSheet>
);
