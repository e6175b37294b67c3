/*
 * Lists the rider's purchased passes and gives each the card that fits its state. The stored
 * passes are first judged by the trusted time, then filtered and sorted by SHOWN, and cardOf picks
 * the view for each; renewals follow below their pass. Starting a pass early and moving one from
 * another phone both go back to purchased.refetch, so the list is the one place where their
 * results appear. The exported component wraps it all in ScreenshotGuard.
 */
import { View } from 'react-native';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { trustedNow } from '@/app/time/trusted-time';
import { useEachSecond } from '@/app/time/use-each-second';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { ScreenshotGuard } from '@/design/qr/ScreenshotGuard';
import { useTheme } from '@/design/theme/theme';
import { tellFailure } from '@/design/toast/tell-failure';
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { CityAdImage } from '@/offers/ads/city/CityAdImage';
import { withBusOfDay } from '../../passes/pass-cache';
import { formatDateToYYYYMMDD, istMidnightOf, lastMidnightInIndia } from '../../passes/pass-dates';
import { useMultimodalPassActivateTodayPassNumberPostMutation } from '../../passes/pass-endpoints';
import { isTouristPass, isUsedUp, lacksPhoto, passAsOf } from '../../passes/pass-rules';
import { passTexts as texts } from '../../passes/pass-texts';
import { takePassPhoto } from '../../passes/take-pass-photo';
import type { PurchasedPasses } from '../../passes/use-cached-passes';
import { PassAtBank } from '../buying/PassAtBank';
import { BusPass } from '../card/BusPass';
import { DavoActiveTicket } from '../card/DavoActiveTicket';
import { DeviceSwitch } from './DeviceSwitch';
import { PreferredRoutes } from './PreferredRoutes';
import { UpcomingPass } from './UpcomingPass';
import { useAutoActivation } from './use-auto-activation';
import { useDeviceSwitch } from './use-device-switch';

interface PurchasedPassFlowProps {
  purchased: PurchasedPasses;
  onRenewPress(pass: PurchasedPassAPIEntity): void;
  onBuyAnother(): void;
}

/**
 * Serves as filter and as order: a status that isn't listed hides the pass, and an earlier place
 * puts it higher. An Active pass has index 0 and an Expired one 3, so the expired one goes last.
 * Passes of equal status keep the order they came in.
 */
const SHOWN: readonly PurchasedPassAPIEntity['status'][] = ['Active', 'PhotoPending', 'PreBooked', 'Expired'];

function PurchasedPassFlow({ purchased, onRenewPress, onBuyAnother }: PurchasedPassFlowProps) {
  const theme = useTheme();
  const [activateToday] = useMultimodalPassActivateTodayPassNumberPostMutation();
  // Where passes are activated by themselves, they still are on the day after a ride.
  const { autoActivatePass } = useAppSelector(selectNewFeatureFlags);
  // Called once for the whole list, so all the cards for passes on another phone share one
  // progress state and one confirm handler.
  const deviceSwitch = useDeviceSwitch(purchased.refetch);
  // Passes begin and end at midnight. A stored one, or one that is left open, is judged anew on each day.
  const today = useEachSecond(() => istMidnightOf(trustedNow()));
  // Missing data counts as an empty list. The later of the two times is used, so no pass is judged
  // at a moment before the day that today stands for. map and filter make new arrays, so the sort
  // doesn't reorder the stored data.
  const passes = (purchased.data ?? [])
    .map(pass => passAsOf(pass, Math.max(today, trustedNow())))
    .filter(({ status }) => SHOWN.includes(status))
    .sort((a, b) => SHOWN.indexOf(a.status) - SHOWN.indexOf(b.status));
  // Gets the judged and filtered list, so it has to come after it. As a hook it runs on each
  // render, with an empty list too.
  useAutoActivation(passes);

  // Resolves to whether the pass is active now, and the sheet in UpcomingPass stays open on false.
  // The list is fetched again after success as well, so that the card changes. If the request
  // fails but the new list has this number as Active, the result is true and no failure is told;
  // if the list doesn't come either, it is false.
  async function startToday({ passNumber }: PurchasedPassAPIEntity) {
    const { error } = await activateToday({ passNumber, date: formatDateToYYYYMMDD(lastMidnightInIndia()) });
    const held = await purchased.refetch();
    // Perhaps only the answer was lost.
    const isActive =
      !error || !!held?.some(pass => pass.passNumber === passNumber && pass.status === 'Active');
    if (!isActive) tellFailure(texts.PassNotActivated);
    return isActive;
  }

  // The first case that fits wins, so the order is part of the rules.
  function cardOf(pass: PurchasedPassAPIEntity) {
    const { passDetails } = pass.passEntity;
    // Checked before the status: a pass bound to another phone gets neither the bus button nor an
    // early start here, whatever its status, only the offer to move it.
    if (pass.deviceMismatch) {
      return (
        <BusPass
          pass={pass}
          onRenewPress={() => onRenewPress(pass)}
          deviceSwitch={<DeviceSwitch isAllowed={pass.deviceSwitchAllowed} {...deviceSwitch} />}
        />
      );
    }
    // Whether onAddPhoto is passed at all decides if UpcomingPass speaks of a missing photo, so it
    // is left undefined when none is lacking.
    if (pass.status === 'PreBooked') {
      return (
        <UpcomingPass
          product={passDetails}
          startDate={pass.startDate}
          endDate={pass.expiryDate}
          onActivateToday={() => startToday(pass)}
          onAddPhoto={lacksPhoto(pass) ? () => takePassPhoto(pass, false) : undefined}
        />
      );
    }
    // An expired tourist pass falls through to BusPass, which has a way to renew; DavoActiveTicket
    // has none.
    if (isTouristPass(pass) && pass.status !== 'Expired') {
      return (
        <DavoActiveTicket
          price={passDetails.amount}
          ticketName={passDetails.name}
          validTill={pass.expiryDate}
        />
      );
    }
    // withBusOfDay changes only what the card is given; the conditions below read the pass itself.
    // A pass that is used up loses the bus button but can still ask for preferred routes.
    return (
      <>
        <BusPass pass={withBusOfDay(pass, today, autoActivatePass)} onRenewPress={() => onRenewPress(pass)} />
        {pass.status === 'Active' && !isUsedUp(pass) && (
          <Button
            textKey={texts.UsePassOnBus}
            testID="pass-use-on-bus"
            onPress={() => navigate('busOtpFlow', { activePassId: pass.id })}
          />
        )}
        {pass.status === 'Active' && !pass.isPreferredSourceAndDestinationSet && (
          <PreferredRoutes purchasedPassId={pass.id} />
        )}
      </>
    );
  }

  // Renewals get no callbacks, so their sheets only inform. They are drawn after whatever card the
  // pass got, also when it is on another phone.
  return (
    <View style={theme.style('gap-4')}>
      <PassAtBank />
      {passes.map(pass => (
        <View key={pass.id} style={theme.style('gap-3')}>
          {cardOf(pass)}
          {pass.futureRenewals.map(({ id, startDate, endDate }) => (
            <UpcomingPass
              key={id}
              product={pass.passEntity.passDetails}
              startDate={startDate}
              endDate={endDate}
            />
          ))}
        </View>
      ))}
      <CityAdImage
        viewUnitId={AD_VIEW_UNIT_IDS.PURCHASED_PASS_BANNER}
        imageSource="transitBanner"
        testID="purchased_pass_ad"
        eventName="purchased_pass_ad_press"
        adFill={{ radius: 12 }}
      />
      <Button type="link" textKey={texts.BuyAnotherPass} testID="pass-buy-another" onPress={onBuyAnother} />
    </View>
  );
}

/** The rider's passes, kept out of screenshots. */
export const PurchasedPassFlowWithScreenGuard = (props: PurchasedPassFlowProps) => (
  <ScreenshotGuard>
    <PurchasedPassFlow {...props} />
  </ScreenshotGuard>
);
