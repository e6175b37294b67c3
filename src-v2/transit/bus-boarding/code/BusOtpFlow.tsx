import { useEffect, useRef, useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { events } from '@/app/analytics/telemetry/boot/boot-events';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { BusOtpScreen } from './BusOtpScreen';
import type { CodePurpose } from './code-purposes';
import { codeTexts as texts } from './code-texts';
import type { Verdict } from './code-verdict';
import { CodeChips } from './nearby/CodeChips';
import { useSuggestedBusData } from './nearby/use-suggested-bus-data';
import { openStops } from './onward';
import { BusOtpFailedSearch } from './sheets/BusOtpFailedSearch';
import { HistoricBusRouteCard } from './sheets/HistoricBusRouteCard';
import { PassVerificationFailedModal } from './sheets/PassVerificationFailedModal';
import { TouristBusBottomsheet } from './sheets/TouristBusBottomsheet';
import { useBusOtpFlow } from './use-bus-otp-flow';
import { usePassOnBus } from './use-pass-on-bus';
import { useRouteChoice } from './use-route-choice';
import { useTicketActivation } from './use-ticket-activation';

type FlowProps = ScreenProps<'busOtpFlow'> & { isTabBarEmbedded?: boolean };

function purposeOf({ activePassId, params, state }: FlowProps): CodePurpose {
  if (activePassId) return 'Pass';
  return params && state !== 'Booking' ? 'Activate' : 'Book';
}

/** The rider enters the code of a bus: to buy a ticket on it, to activate one, or to show a pass. */
export function BusOtpFlow(props: FlowProps) {
  const { displaySearchBar, isCameraOnly = false, isZazaBusFlow, isTabBarEmbedded = false } = props;
  const purpose = purposeOf(props);
  const [code, setCode] = useState('');
  const [verdict, setVerdict] = useState<Verdict>({});
  const { isRunning, run } = useOneAtATime();

  const isInFront = useIsInFront();
  const wasLeft = useRef(false);
  useEffect(() => {
    wasLeft.current = !isInFront;
    return () => {
      wasLeft.current = true;
    };
  }, [isInFront]);
  const isWanted = () => !wasLeft.current;

  useEffect(() => {
    events.start('VR_BUS_OTP_SCREEN_TIME', Date.now());
    return () => {
      events.end('VR_BUS_OTP_SCREEN_TIME', Date.now());
    };
  }, []);

  const { interlude, setInterlude, fetchBusData } = useBusOtpFlow();
  /** The rider looks for a bus by its number of their own accord. */
  const [isSearching, setIsSearching] = useState(false);
  const passOnBus = usePassOnBus(props.activePassId, props.locationData);
  const activation = useTicketActivation(props.params);
  const chooseRoute = useRouteChoice();

  const { uiConfig } = useAppSelector(selectAppConfig);
  const { showNearbyBusInOtpFlow } = useAppSelector(selectNewFeatureFlags);
  const nearby = useSuggestedBusData(showNearbyBusInOtpFlow && isInFront && !isZazaBusFlow);

  function change(next: string) {
    setCode(next);
    setVerdict({});
    setInterlude(undefined);
  }

  const submitters = { Book: fetchBusData, Activate: activation.activate, Pass: passOnBus.show };
  function handleActivateTicket(otp: string) {
    const event =
      purpose === 'Activate' ? 'VR_BUS_OTP_CLICK_ACTIVATE_TICKET_BUTTON' : 'VR_BUS_OTP_BOOK_BUTTON_PRESSED';
    logEvent(event, { type: purpose, otp });
    run(async () => {
      setVerdict({});
      setVerdict(await submitters[purpose](otp, isWanted));
    });
  }

  const closeInterlude = () => setInterlude(undefined);
  const hasFailed = interlude?.is === 'routeSearch';
  const hasOverlay =
    isSearching ||
    hasFailed ||
    interlude?.is === 'touristPass' ||
    passOnBus.verificationErrorMessage !== undefined ||
    activation.isDone;
  function closeSearch() {
    setIsSearching(false);
    if (hasFailed) closeInterlude();
  }
  const suggestions = isZazaBusFlow ? (
    <CodeChips titleKey={texts.TouristBuses} codes={uiConfig.zazaFleetNumbers} onChoose={change} />
  ) : (
    <CodeChips titleKey={texts.BusesHere} codes={nearby.map(bus => bus.busNumber)} onChoose={change} />
  );

  return (
    <>
      <BusOtpScreen
        {...{ purpose, verdict, isCameraOnly, isTabBarEmbedded }}
        currentOtp={code}
        isLoading={isRunning}
        isInFront={isInFront && !hasOverlay}
        onChange={change}
        onActivate={handleActivateTicket}
        onSearch={displaySearchBar && purpose === 'Book' ? () => setIsSearching(true) : undefined}
        suggestions={suggestions}
      >
        {interlude?.is === 'historicRoute' && (
          <HistoricBusRouteCard
            historicBusRoute={interlude.route}
            onRecentSearchPress={item => chooseRoute(item, code)}
            onGetTicket={() => openStops(code)}
            onOtherCode={() => change('')}
          />
        )}
      </BusOtpScreen>
      {(isSearching || hasFailed) && (
        <BusOtpFailedSearch
          hasFailed={hasFailed}
          onClose={closeSearch}
          onRecentSearchPress={item => {
            closeSearch();
            chooseRoute(item, code);
          }}
        />
      )}
      {interlude?.is === 'touristPass' && (
        <TouristBusBottomsheet
          otp={code}
          onClose={closeInterlude}
          onSearchTouristBusDestination={() => {
            closeInterlude();
            openStops(code);
          }}
        />
      )}
      {passOnBus.verificationErrorMessage !== undefined && (
        <PassVerificationFailedModal
          errorMessage={passOnBus.verificationErrorMessage}
          onClose={passOnBus.onCloseVerificationFailedModal}
        />
      )}
      {activation.notice}
    </>
  );
}

/** The bus tab. */
export const BusOtpTab = () => <BusOtpFlow state="Booking" displaySearchBar isTabBarEmbedded />;
