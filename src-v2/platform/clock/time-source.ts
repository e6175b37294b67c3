import { buildSetting } from '../settings/build-settings';

/** A server whose answers tell the time in their "date" header. */
export const timeSourceAddress = () => `${buildSetting('CONNECTIVITY_CHECK_URL')}/generate_204`;
