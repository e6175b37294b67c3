import { useState } from 'react';
import type { PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import type { TransportRoute } from '@/api/entities/transit/public-transport-data';
import { deadline } from '@/app/async/deadline';
import { navigate } from '@/app/routes/navigate';
import { trustedNow } from '@/app/time/trusted-time';
import type { TextKey } from '@/i18n/english';
import { getCachedPurchasedPasses } from '../../passes/pass-cache';
import { passAsOf } from '../../passes/pass-rules';
import { refreshPasses } from '../../passes/refresh-passes';
import { codeTexts as texts } from './code-texts';
import type { Verdict } from './code-verdict';
import { lookUpBus } from './look-up-bus';
import { openPremiumBus, openStops } from './onward';

const TOURIST_PASS = 'unlimited-zaza-pass';
const PASSES_LIMIT_MS = 5000;

const reasons: Record<'unknownBus' | 'offline' | 'failed', TextKey> = {
  unknownBus: texts.NoBusWithCode,
  offline: texts.BusCodeOffline,
  failed: texts.BusCodeFailed,
};

/** Whether a tourist pass is valid now. Looks at all passes, since an expired one may come first. */
const hasTouristPass = (passes: readonly PurchasedPassAPIEntity[] | undefined) =>
  !!passes?.some(
    pass => pass.passEntity.category.id === TOURIST_PASS && passAsOf(pass, trustedNow()).status === 'Active',
  );

/** Also asks the backend: a pass bought on another phone, or before signing in, isn't on the device yet. */
const holdsTouristPass = async () =>
  hasTouristPass(getCachedPurchasedPasses()?.data) ||
  hasTouristPass(await deadline(PASSES_LIMIT_MS, refreshPasses).catch(() => undefined));

function openPasses(): Verdict {
  navigate('passesTab_homeScreen');
  return { isRight: true };
}

/** What a bus asks of the rider before the stops are chosen. */
export type Interlude =
  { is: 'historicRoute'; route: TransportRoute } | { is: 'touristPass' } | { is: 'routeSearch' };

/** Looks up the bus with a code and leads the rider on, to its stops in most cases. */
export function useBusOtpFlow() {
  const [interlude, setInterlude] = useState<Interlude>();

  async function fetchBusData(otp: string, isWanted: () => boolean): Promise<Verdict> {
    setInterlude(undefined);
    const { road, data } = await lookUpBus(otp);
    if (!isWanted()) return {};
    switch (road.to) {
      case 'stops':
        openStops(otp);
        return { isRight: true };
      case 'premiumBus':
        openPremiumBus(road.route, otp, data);
        return { isRight: true };
      case 'historicRoute':
        setInterlude({ is: 'historicRoute', route: road.route });
        return { isRight: true };
      case 'touristPass':
        if (await holdsTouristPass()) return isWanted() ? openPasses() : {};
        if (!isWanted()) return {};
        setInterlude({ is: 'touristPass' });
        return { isRight: true };
      case 'routeSearch':
        setInterlude({ is: 'routeSearch' });
        return {};
      case 'scheduledTrip':
        return { messageKey: texts.BusOnScheduledTrip };
      case 'nowhere':
        return { isWrongOtp: road.because === 'unknownBus', messageKey: reasons[road.because] };
    }
  }

  return { interlude, setInterlude, fetchBusData };
}
