import { hapticEffect } from '@/design/press/haptics';

interface Stop {
  stopCode: string;
  stopName?: string;
}

/** A stop of the route, by its place on it. */
export interface StopEntry {
  id: number;
  name: string;
  code: string;
}

/** Where the rider can board and get off on a route, and what a choice changes. */
export function useBusRouteToggle(
  stops: readonly Stop[] | undefined,
  sourceCode: string | undefined,
  destinationCode: string | undefined,
  onChangeSource: (code: string | undefined) => void,
  onChangeDestination: (code: string | undefined) => void,
) {
  const stopsList = stops?.map(
    ({ stopCode, stopName }, id): StopEntry => ({ id, name: stopName || stopCode, code: stopCode }),
  );
  const entryOf = (code: string | undefined) => stopsList?.find(entry => entry.code === code);
  const selectedSourceItem = entryOf(sourceCode);
  const changing =
    (change: (code: string | undefined) => void, current: string | undefined) =>
    (entry?: { code?: string }) => {
      change(entry?.code ?? current);
      hapticEffect('selection', { enableVibrateFallback: true, ignoreSystemSettings: false });
    };
  return {
    stopsList,
    /** Nobody boards at the last stop. */
    sourceStopsList: stopsList?.slice(0, -1) ?? [],
    destinationStopsList: stopsList?.slice((selectedSourceItem?.id ?? -1) + 1) ?? [],
    selectedSourceItem,
    selectedDestinationItem: entryOf(destinationCode),
    handleOnChangeSource: changing(onChangeSource, sourceCode),
    handleOnChangeDestination: changing(onChangeDestination, destinationCode),
  };
}
