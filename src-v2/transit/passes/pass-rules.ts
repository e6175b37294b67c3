import type { PassAPIEntity, PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { DAY_MS, endDateOf, istMidnightOf, lastMidnightInIndia } from './pass-dates';

export const isTouristPass = (pass: PurchasedPassAPIEntity) =>
  pass.passEntity.passType.passEnum === 'TouristPass';

/** Every pass is golden but the one that is also good for air-conditioned buses. */
export const isGoldPass = (pass: PassAPIEntity) => !pass.vehicleServiceTierType.includes('AC');

export const needsPhoto = (pass: PassAPIEntity) => pass.documentsRequired.includes('ProfilePicture');

/** Whether the photo of a bought pass never arrived. */
export const lacksPhoto = ({ passEntity, passPhotoMediaId, profilePicture }: PurchasedPassAPIEntity) =>
  needsPhoto(passEntity.passDetails) && !passPhotoMediaId && !profilePicture;

/** The pass with its earliest renewal as the present period, once that has begun. */
function promoteFutureRenewal(pass: PurchasedPassAPIEntity, now: number): PurchasedPassAPIEntity {
  const [next, ...futureRenewals] = [...pass.futureRenewals].sort(
    (a, b) => Date.parse(a.startDate) - Date.parse(b.startDate),
  );
  if (!next || istMidnightOf(next.startDate) > now) return pass;
  const { passDetails, passType } = pass.passEntity;
  return {
    ...pass,
    futureRenewals,
    status: 'Active',
    startDate: next.startDate,
    expiryDate: next.endDate,
    daysToExpire: Math.ceil((Date.parse(next.endDate) - now) / DAY_MS),
    tripsLeft: passDetails.maxTrips,
    passEntity: {
      ...pass.passEntity,
      passDetails: { ...passDetails, code: next.passCode, amount: next.amount },
      passType: { ...passType, passEnum: next.passType ?? passType.passEnum },
    },
  };
}

/** Whether all trips of a pass with a number of trips were taken. Others have no such number. */
export const isUsedUp = ({ tripsLeft }: PurchasedPassAPIEntity) => tripsLeft === 0;

/** What a pass that was fetched some time ago has become by now. It runs to the end of its last day. */
export function passAsOf(fetched: PurchasedPassAPIEntity, now: number): PurchasedPassAPIEntity {
  const pass = promoteFutureRenewal(fetched, now);
  if (pass !== fetched) return passAsOf(pass, now);
  if (pass.status !== 'Active' && pass.status !== 'PreBooked') return pass;
  const daysToExpire = Math.ceil((istMidnightOf(pass.expiryDate) + DAY_MS - now) / DAY_MS);
  if (daysToExpire <= 0) return { ...pass, status: 'Expired', daysToExpire: 0 };
  return istMidnightOf(pass.startDate) <= now ? { ...pass, status: 'Active', daysToExpire } : pass;
}

type ServiceTier = PassAPIEntity['vehicleServiceTierType'][number];

type HeldPasses = readonly PurchasedPassAPIEntity[] | undefined;

const canBeShown = (pass: PurchasedPassAPIEntity) =>
  pass.status === 'Active' && !pass.deviceMismatch && !isUsedUp(pass);

const isGoodOn = ({ passEntity }: PurchasedPassAPIEntity, tier: ServiceTier) =>
  passEntity.passDetails.vehicleServiceTierType.includes(tier);

/** The pass that this phone can show now on a bus of that tier. */
export const passFor = (passes: HeldPasses, tier: ServiceTier | undefined, now: number) =>
  passes?.find(pass => {
    const asOfNow = passAsOf(pass, now);
    return canBeShown(asOfNow) && !!tier && isGoodOn(asOfNow, tier);
  });

/** A pass that its rider may rely on, though none of theirs is good on a bus of that tier. */
export const passNotFor = (passes: HeldPasses, tier: ServiceTier, now: number) =>
  passFor(passes, tier, now) ? undefined : passes?.find(pass => canBeShown(passAsOf(pass, now)));

/** How many days ahead to look for a free one. If the rider's passes took all, today would be sold twice. */
const DAYS_AHEAD = 366;

const PAID: readonly PurchasedPassAPIEntity['status'][] = ['Active', 'PreBooked', 'PhotoPending'];

/**
 * The days on which a pass can start without overlapping one of its kind that the rider holds; else today.
 */
export function freeStartDays(pass: PassAPIEntity, purchasedPasses: readonly PurchasedPassAPIEntity[]) {
  const held = purchasedPasses
    .filter(({ status, passEntity }) => PAID.includes(status) && passEntity.passDetails.code === pass.code)
    .flatMap(held => [
      ...(isUsedUp(held) ? [] : [{ startDate: held.startDate, endDate: held.expiryDate }]),
      ...held.futureRenewals,
    ]);
  const isTaken = (day: number) =>
    held.some(
      ({ startDate, endDate }) =>
        istMidnightOf(startDate) <= endDateOf(pass, day) && day <= istMidnightOf(endDate),
    );
  const today = lastMidnightInIndia();
  const free = Array.from({ length: DAYS_AHEAD }, (_, ahead) => today + ahead * DAY_MS).filter(
    day => !isTaken(day),
  );
  return free.length > 0 ? free : [today];
}
