/*
 * Keeps the last measured height of each section that reserves room above the suggested places.
 * SlotWithRoom reads a height when it mounts and reports a new one after layout.
 */
import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { addSlice } from '@/app/store/store';

/** How high the sections above the suggested places were last. */
const noRoom = { activity: 0, tickets: 0, dues: 0 };
export type RoomName = keyof typeof noRoom;

const roomSlice = createSlice({
  name: 'homeRooms',
  initialState: noRoom,
  reducers: {
    // Overwrites the earlier height, so a section that shrinks to 0 reserves nothing next time.
    roomMeasured(state, { payload: { name, height } }: PayloadAction<{ name: RoomName; height: number }>) {
      state[name] = height;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof roomSlice> {}
}
addSlice(roomSlice, { saved: { version: 1, atOnce: [] } });

export const { roomMeasured } = roomSlice.actions;
