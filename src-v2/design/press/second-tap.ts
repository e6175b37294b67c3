/** Who presses twice does so within this time. */
const SECOND_TAP_MS = 400;

/** Whether a tap beside a sheet still belongs to the button that has opened it. */
export const isSecondTap = (openedAt: number) => Math.abs(Date.now() - openedAt) < SECOND_TAP_MS;
