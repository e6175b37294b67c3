/*
 * Describes a dog's head, shoulders and red collar before a pale yellow disc, as fixed data. The
 * ears, muzzle, tongue, nose and eyes come after the head in the list because later shapes cover
 * earlier ones.
 */
import { circle, type Drawing, ellipse, VEHICLE_BOX } from './drawing';

/**
 * COAT fills both the body and the head, so the two merge without an edge; DARK serves the mouth,
 * the nose and the eyes.
 */
const [COAT, EAR, DARK] = ['#E9B872', '#A5713A', '#2B2A2E'];

/** A dog that looks forward to the ride. */
export const drawnDog: Drawing = {
  box: VEHICLE_BOX,
  shapes: [
    { d: circle(120, 70, 66), fill: '#FFF3C4' },
    {
      d: 'M78 118C82 104 98 96 120 96C142 96 158 104 162 118C150 130 135 136 120 136C105 136 90 130 78 118z',
      fill: COAT,
    },
    { d: ellipse(120, 66, 35, 36), fill: COAT },
    { d: 'M92 38C80 34 70 44 70 62C70 78 76 88 84 86C92 84 94 60 98 46z', fill: EAR },
    { d: 'M148 38C160 34 170 44 170 62C170 78 164 88 156 86C148 84 146 60 142 46z', fill: EAR },
    { d: ellipse(120, 82, 19, 15), fill: '#FFF8EA' },
    { d: 'M114 90C114 104 126 104 126 90z', fill: '#F0727C' },
    { d: 'M120 80V88M110 88C113 93 118 92 120 88C122 92 127 93 130 88', stroke: DARK, strokeWidth: 2.4 },
    { d: ellipse(120, 75, 7.5, 5.5), fill: DARK },
    { d: circle(106, 60, 4.2), fill: DARK },
    { d: circle(134, 60, 4.2), fill: DARK },
    { d: 'M92 106C108 116 132 116 148 106L150 112C132 123 108 123 90 112z', fill: '#E5484D' },
  ],
};
