import { paidOnce, paying, pressingAny } from './ticket-ways';
import type { Rider, Way } from './way';

/** Types the code of a bus on the keypad. */
export async function typeBusCode(rider: Rider, code: string) {
  await rider.press('keyboard-clear-disable-event');
  for (const character of code) await rider.press(`keyboard-number-${character}-disable-event`);
}

/** From the code of an ordinary bus to a ticket on it. */
export const boardingWay: Way = {
  name: 'boarding by code',
  story: 'bus-code',
  steps: [
    { name: 'keypad', seen: 'bus-code-keypad' },
    {
      name: 'stops',
      async go(rider) {
        await typeBusCode(rider, 'L1413');
        await rider.press('activate-ticket-button');
      },
      seen: 'pick-stops',
    },
    { name: 'fare', go: pressingAny('destination-station-item-0-0-4'), seen: 'ticket-total' },
    ...paying.slice(1),
  ],
  atEnd: paidOnce,
};
