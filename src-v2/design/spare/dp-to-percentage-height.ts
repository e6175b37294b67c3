import { SCREEN_HEIGHT } from '../layout/screen-metrics';

/** A height as a share of the screen, in the form that sheets take as a snap point: "38.26%". */
export const dpToPercentageHeight = (height: number): `${number}%` =>
  `${Number(((height / SCREEN_HEIGHT) * 100).toFixed(2))}%`;
