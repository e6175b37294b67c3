/*
 * Takes the code of a bus for a new ticket and shows what comes up between the code and the choice
 * of stops. `useCodeEntry` submits the code to `fetchBusData`, and `interlude` selects a card in
 * place of the keypad, the search, or the tourist sheet. The search also opens by its button,
 * independent of `interlude`.
 */
import { useState } from 'react';
import type { ScreenProps } from '@/app/routes/screen-params';
import { BusOtpScreen } from './BusOtpScreen';
import { openStops } from './onward';
import { BusOtpFailedSearch } from './sheets/BusOtpFailedSearch';
import { HistoricBusRouteCard } from './sheets/HistoricBusRouteCard';
import { TouristBusBottomsheet } from './sheets/TouristBusBottomsheet';
import { useBusOtpFlow } from './use-bus-otp-flow';
import { useCodeEntry } from './use-code-entry';
import { useRouteChoice } from './use-route-choice';

export type BusOtpUIProps = ScreenProps<'busOtpFlow'> & { isTabBarEmbedded?: boolean };

/** Looks up the bus with the entered code, for a ticket on it. */
export function BusOtpUI({ displaySearchBar, ...screen }: BusOtpUIProps) {
  const { interlude, setInterlude, fetchBusData } = useBusOtpFlow();
  const code = useCodeEntry('Book', fetchBusData);
  const { currentOtp } = code;
  /** The rider has pressed the button that searches by bus number. */
  const [isSearching, setIsSearching] = useState(false);
  // Held here because the search unmounts when it closes, so its text is still there at the next
  // opening.
  const [searchText, setSearchText] = useState('');
  const chooseRoute = useRouteChoice();

  const closeInterlude = () => setInterlude(undefined);
  const hasFailed = interlude?.is === 'routeSearch';
  // The historic route is left out, since its card stands within the screen instead of covering
  // it.
  const hasOverlay = isSearching || hasFailed || interlude?.is === 'touristPass';
  // An interlude belongs to the code that led to it, so a new code ends it. The card's button for
  // another code passes an empty one, which brings back the keypad.
  function onChange(otp: string) {
    code.onChange(otp);
    closeInterlude();
  }
  function closeSearch() {
    setIsSearching(false);
    // A failed lookup keeps the search open even when `isSearching` is false, so both have to be
    // cleared. Any other interlude stays.
    if (hasFailed) closeInterlude();
  }

  return (
    <>
      <BusOtpScreen
        {...screen}
        {...code}
        isInFront={code.isInFront && !hasOverlay}
        onChange={onChange}
        onSearch={displaySearchBar ? () => setIsSearching(true) : undefined}
      >
        {interlude?.is === 'historicRoute' && (
          <HistoricBusRouteCard
            historicBusRoute={interlude.route}
            onRecentSearchPress={item => chooseRoute(item, currentOtp)}
            onGetTicket={() => openStops(currentOtp)}
            onOtherCode={() => onChange('')}
          />
        )}
      </BusOtpScreen>
      {(isSearching || hasFailed) && (
        <BusOtpFailedSearch
          hasFailed={hasFailed}
          initialText={searchText}
          onChangeText={setSearchText}
          onClose={closeSearch}
          onRecentSearchPress={item => {
            closeSearch();
            chooseRoute(item, currentOtp);
          }}
        />
      )}
      {interlude?.is === 'touristPass' && (
        <TouristBusBottomsheet
          otp={currentOtp}
          onClose={closeInterlude}
          onSearchTouristBusDestination={() => {
            // The sheet goes first, or it would still cover this screen after the stops were
            // opened.
            closeInterlude();
            openStops(currentOtp);
          }}
        />
      )}
    </>
  );
}
