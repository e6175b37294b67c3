import { View } from 'react-native';
import type { TicketSubPlace } from '@/api/entities/transit/ticket-places';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { eventsTexts } from '../events-texts';
import { LinkRow } from './LinkRow';

interface LocationSelectionPopUpProps {
  subPlaces: readonly TicketSubPlace[];
  onSelect(subPlaceId: string): void;
  onClose(): void;
}

/** Asks at which jetty, hall or gate of a place the visit begins. */
export const LocationSelectionPopUp = ({ subPlaces, onSelect, onClose }: LocationSelectionPopUpProps) => (
  <ShownSheet onClose={onClose}>
    <SheetFrame testID="sub-places" titleKey={eventsTexts.ChooseStartingPoint}>
      <View>
        {subPlaces.map(({ id, name, description }) => (
          <LinkRow
            key={id}
            testID={`sub-place-${id}`}
            title={name}
            description={description}
            onPress={() => onSelect(id)}
          />
        ))}
      </View>
    </SheetFrame>
  </ShownSheet>
);
