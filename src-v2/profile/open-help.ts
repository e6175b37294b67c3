import { openByName } from '@/app/routes/open-by-name';
import { findScreen } from '@/app/routes/screen-registry';

const HELP = 'helpAndSupportNavigator';

export const canOpenHelp = () => findScreen(HELP) !== undefined;
export const openHelp = () => void openByName({ screen: HELP });
