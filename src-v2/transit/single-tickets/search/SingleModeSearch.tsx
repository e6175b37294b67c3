import type { ScreenProps } from '@/app/routes/screen-params';
import { SingleModeSearchUI } from './SingleModeSearchUI';
import { useBusSearch } from './use-bus-search';

/** Finds a bus to buy a ticket for, by its number or by where it goes. */
export const SingleModeSearch = (params: ScreenProps<'singleModeSearch'>) => (
  <SingleModeSearchUI
    search={useBusSearch(params)}
    otherCode={params.fallbackView ? params.otp : undefined}
  />
);
