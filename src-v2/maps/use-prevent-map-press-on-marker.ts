import { useState } from 'react';

const ECHO_MS = 50;

function createPressGuard() {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    onMarkerPress() {
      clearTimeout(timer);
      timer = setTimeout(() => {
        timer = undefined;
      }, ECHO_MS);
    },
    shouldAllowMapPress: () => timer === undefined,
  };
}

/** Tells a press on the map from the echo of a press on one of its markers. */
export function usePreventMapPressOnMarker() {
  const [guard] = useState(createPressGuard);
  return guard;
}
