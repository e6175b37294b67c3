/*
 * Holds the wording, colours and icon of each banner type. Small builders fill in what a group of
 * banners shares, and single entries spread a builder's result and override parts of it. The
 * `Record` type makes a new banner type without an entry a compile error.
 */
import type { LineIconName } from '@/design/icons/line-icons';
import type { AnyTextKey } from '@/i18n/translate';
import { bannerTexts as texts } from './banner-texts';
import type { BottomSheetTopBannerType } from './banner-type';

interface Banner {
  /** What it is about, which decides where a press leads. */
  subject?: 'preferences' | 'assistance' | 'zone';
  /**
   * Takes the translator as an argument, so the table is built once and the text is still
   * translated at the time of use.
   */
  text(t: (key: AnyTextKey) => string): string;
  ground: string;
  /** The ground is dark, and the text white. */
  isDark?: boolean;
  icon?: LineIconName;
}

const saying =
  (key: AnyTextKey): Banner['text'] =>
  t =>
    t(key);

const dark = (key: AnyTextKey, ground: string, icon: LineIconName): Banner => ({
  text: saying(key),
  ground,
  icon,
  isDark: true,
});

/**
 * Leaves `isDark` unset, so an entry on a dark ground has to add it, as `MultipleSelections` does.
 */
const preference = (key: AnyTextKey, ground: string, icon?: LineIconName): Banner => ({
  subject: 'preferences',
  text: saying(key),
  ground,
  icon,
});

const assistance = (...states: AnyTextKey[]): Banner => ({
  subject: 'assistance',
  // With `On` and `Deaf` the English text is "Special assistance: On • Deaf", and with `Off` alone
  // it is "Special assistance: Off".
  text: t => `${t(texts.SpecialAssistance)}: ${states.map(key => t(key)).join(' • ')}`,
  ground: '#8A3FF5',
  isDark: true,
});

const [PET, SOS, SAFE] = ['#FFE688', '#C2410C', '#0B7A3E'];

export const bannerTable: Record<BottomSheetTopBannerType, Banner> = {
  Blind: assistance(texts.BlindAndLowVision),
  Deaf: assistance(texts.On, texts.Deaf),
  Locomotor: assistance(texts.On, texts.Locomotor),
  OtherDisability: assistance(texts.On),
  SpecialAssistanceOff: assistance(texts.Off),
  PetRide: preference(texts.Ridewithyourpet, PET, 'paw'),
  NotAPetRide: preference(texts.DriverNotToldOfPet, PET, 'alert'),
  BusinessRide: preference(texts.BusinessModeActive, '#C4DBFF', 'briefcase'),
  NotABusinessRide: preference(texts.BookedAsAPersonalRide, '#FFE688', 'user'),
  AutoAssign: preference(texts.AutoAssignDisabled, '#EAFBF0', 'user'),
  Transit: preference(texts.TransitModeActive, '#EAFBF0', 'train'),
  MultipleSelections: { ...preference(texts.MultipleSelectionsAreActive, '#454C55'), isDark: true },
  SpecialPickUpLocation: {
    ...dark('SpecialPickupZone', SAFE, 'pin'),
    subject: 'zone',
    // This has to stand after the spread, or the plain text made by `dark` would replace it.
    text: t => `${t('SpecialPickupZone')}  |  ${t(texts.LearnMore)}`,
  },
  RideInsurance: dark(texts.YourRideComesWithFreeInsurance, '#1D64D8', 'shield'),
  FollowRideSosOn: dark(texts.SOSTriggeredTakeActionsIfNeeded, SOS, 'alert'),
  RideConfirmedSosOn: dark(texts.SosTriggeredBanner, SOS, 'alert'),
  FollowRideSosSafe: dark(texts.Ridemarkedassafe, SAFE, 'shield'),
  RideConfirmedPetRide: { text: saying(texts.YouAreRidingWithAPet), ground: PET, icon: 'paw' },
  BETA: { text: saying(texts.CurrentlyinBETA), ground: '#D2EFFF' },
};
