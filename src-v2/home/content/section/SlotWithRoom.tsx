import { type ComponentType, type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { type RoomName, roomMeasured } from './room-slice';
import { SectionSlot } from './SectionSlot';

interface SlotWithRoomProps {
  name: RoomName;
  Section: ComponentType<{ whileLoading?: ReactNode }>;
}

/**
 * The place of a section above what riders press most. Until its code has come, it keeps the room that the
 * section took last time, so that nothing below has to move.
 */
export function SlotWithRoom({ name, Section }: SlotWithRoomProps) {
  const measured = useAppSelector(({ homeRooms }) => homeRooms[name]);
  const [room] = useState(measured);
  return (
    <SectionSlot name={name}>
      <View
        onLayout={({ nativeEvent: { layout } }) => {
          if (layout.height !== measured) dispatch(roomMeasured({ name, height: layout.height }));
        }}
      >
        <Section whileLoading={<View style={{ height: room }} />} />
      </View>
    </SectionSlot>
  );
}
