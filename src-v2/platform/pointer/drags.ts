/** On a phone a touch that moves is no press. */
export function keepDragsFromPressing() {}
