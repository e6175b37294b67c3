import { mockChoice } from '../panel-controls';

export const chargesOnTheRoad = mockChoice('chargesOnTheRoad', 'A cab’s fare includes', {
  none: 'Nothing more',
  toll: 'Toll',
  parking: 'Parking',
  both: 'Both',
});

const toll = ['TOLL_CHARGES', 25] as const;
const parking = ['PARKING_CHARGE', 15] as const;

/** The lines that a cab's fare has for the road, with their rupees. */
export const roadCharges = (): (readonly [string, number])[] =>
  ({ none: [], toll: [toll], parking: [parking], both: [toll, parking] })[chargesOnTheRoad.get()];
