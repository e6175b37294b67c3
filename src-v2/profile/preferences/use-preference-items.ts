import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import type { LineIconName } from '@/design/icons/line-icons';
import type { DrawnPictureName } from '@/design/pictures/drawn-picture-names';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { DEFAULT_RIDE_PREFERENCES } from '@/ride/preferences/preference-rules';
import { type PreferenceRow, preferenceRows } from '@/ride/preferences/preference-table';
import { selectHasBusinessProfile } from '@/ride/preferences/preferences-slice';
import { useRidePreferences } from '@/ride/preferences/use-ride-preferences';
import {
  notifyIfConsentUpdateFailed,
  useShareNumberConsent,
} from '@/safety/settings/use-share-number-consent';
import { assistanceTexts } from '../assistance/assistance-texts';
import { selectHasSpecialAssistance } from '../assistance/special-assistance-store';
import { selectOffersBusinessProfiles } from '../menu/BusinessProfileRow';
import { preferenceTexts as texts } from './preference-texts';

/** One standing choice: a row of the list, and a page of its own. */
export interface Preference {
  id: string;
  icon: LineIconName;
  title: AnyTextKey;
  subtitle: string;
  /** What its page says about it. */
  points: readonly AnyTextKey[];
  picture?: DrawnPictureName;
  value: boolean;
  disabled?: boolean;
  isSaving?: boolean;
  toggle: () => void;
}

export const SPECIAL_ASSISTANCE = 'specialAssistance';

/** The choices about the rider themselves. Assistance is changed in a sheet, which the caller shows. */
export function usePersonalPreferences() {
  const t = useTranslate();
  const number = useShareNumberConsent();
  const hasAssistance = useAppSelector(selectHasSpecialAssistance);
  const [isAsking, setIsAsking] = useState(false);

  const shareNumber: Preference = {
    id: 'shareNumber',
    icon: 'phone',
    title: texts.ShareNumberPreference,
    subtitle: t(texts.ShareNumberPreferenceLine),
    points: [texts.ShareNumberPointCalls, texts.ShareNumberPointOff],
    value: number.value,
    isSaving: number.isUpdating,
    async toggle() {
      if (number.isUpdating) return;
      notifyIfConsentUpdateFailed(await number.setConsent(!number.value));
    },
  };
  const assistance: Preference = {
    id: SPECIAL_ASSISTANCE,
    icon: 'wheelchair',
    title: assistanceTexts.SpecialAssistance,
    subtitle: t(texts.AssistancePreferenceLine),
    points: [assistanceTexts.SpecialAssistanceDescription, texts.AssistancePointHelp],
    value: hasAssistance,
    toggle: () => setIsAsking(true),
  };

  return {
    preferenceItems: number.featureEnabled ? [shareNumber, assistance] : [assistance],
    assistanceSheet: { isOpen: isAsking, turnsOff: hasAssistance, onClose: () => setIsAsking(false) },
  };
}

/**
 * The choices that shape each search. Business rides need a business profile,
 * which the caller's sheet offers.
 */
export function useRidePreferenceItems() {
  const t = useTranslate();
  const { rows, toggle } = useRidePreferences();
  const lacksProfile = useAppSelector(
    state => selectOffersBusinessProfiles(state) && !selectHasBusinessProfile(state),
  );
  const [isOffering, setIsOffering] = useState(false);

  const itemOf = (row: PreferenceRow, onToggle: () => void): Preference => ({
    ...row,
    title: row.titleKey,
    subtitle: t(row.subtitleKey),
    points: row.pointKeys,
    toggle: onToggle,
  });
  const offered = preferenceRows(DEFAULT_RIDE_PREFERENCES, {}).filter(
    ({ id }) => lacksProfile && id === 'business',
  );
  const preferenceItems = [
    ...rows.map(row => itemOf(row, () => toggle(row.id))),
    ...offered.map(row => itemOf(row, () => setIsOffering(true))),
  ];
  return { preferenceItems, businessSheet: { isOpen: isOffering, onClose: () => setIsOffering(false) } };
}
