import type { LocationAccess, LocationPermission } from './location-access';

const states: Record<PermissionState, LocationPermission> = {
  granted: 'GRANTED',
  prompt: 'DENIED',
  // The browser asks again only once the rider has reset the answer in the address bar.
  denied: 'BLOCKED',
};

const ask = () => navigator.permissions.query({ name: 'geolocation' });
const permission = async () => states[(await ask()).state];
const areServicesOn = async () => 'geolocation' in navigator;

async function request(): Promise<LocationPermission> {
  const status = await ask();
  if (status.state === 'prompt') {
    // Asking for a position is what makes the browser ask the rider; its answer
    // can come long before a position.
    await new Promise<unknown>(decided => {
      status.onchange = decided;
      navigator.geolocation.getCurrentPosition(decided, decided);
    });
  }
  return states[status.state];
}

/** A page has no life in the background, so both permissions are one. */
export const locationAccess: LocationAccess = {
  permission,
  request,
  backgroundPermission: permission,
  requestBackground: request,
  areServicesOn,
  turnServicesOn: areServicesOn,
};
