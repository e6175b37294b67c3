import type { ComponentType } from 'react';
import { createVariantComponent } from '@/config/create-variant-component';
import type { AppConfig } from '@/config/editions/app-config';

type Designs = AppConfig['uiConfig']['rideConfirmedVariants'];
type RidePart =
  | 'driverCard'
  | 'otp'
  | 'waitingTimer'
  | 'tripStartedPill'
  | 'floatingAvatar'
  | 'fareCard'
  | 'driverProfile'
  | 'tripDetailsSheet';

/** A part of the ride screen that each edition shows in one of two designs. */
export const createRideSlot = <Props extends object>(
  part: RidePart & keyof Designs,
  variants: Record<'classic' | 'modern', ComponentType<Props>>,
) =>
  createVariantComponent({
    name: `rideConfirmed.${part}`,
    variants,
    select: ({ uiConfig }) => uiConfig.rideConfirmedVariants[part],
    fallback: 'classic',
  });

/** For parts that one of the designs does without. */
export const Nothing = () => null;
