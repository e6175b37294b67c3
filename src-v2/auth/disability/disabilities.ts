import type { Disability } from '@/api/entities/rider/account';
import { selectUserProfile } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import type { LineIconName } from '@/design/icons/line-icons';
import type { TextKey } from '@/i18n/english';
import { disabilityTexts } from './disability-texts';

interface Kind {
  tag: string;
  /** As the backend words it. */
  description: string;
  textKey: TextKey;
  icon: LineIconName;
}

const HEAR_IMPAIRMENT = 'HEAR_IMPAIRMENT';

const kinds: readonly Kind[] = [
  {
    tag: 'BLIND_LOW_VISION',
    description: 'Blind/Low Vision',
    textKey: disabilityTexts.BlindLowVision,
    icon: 'eye-off',
  },
  {
    tag: 'LOCOMOTOR_DISABILITY',
    description: 'Locomotor Disability',
    textKey: disabilityTexts.LocomotorDisability,
    icon: 'wheelchair',
  },
  {
    tag: HEAR_IMPAIRMENT,
    description: 'Hearing Impairment (Deaf/Mute)',
    textKey: disabilityTexts.HearingImpairment,
    icon: 'ear',
  },
  { tag: 'OTHER', description: 'Other', textKey: disabilityTexts.MyDisabilityIsNotListedHere, icon: 'user' },
];

/** Whether the rider can't be reached by a call. */
export const selectIsDeaf = (state: AppState) => {
  const profile = selectUserProfile(state);
  return !!profile?.hasDisability && profile.disability === HEAR_IMPAIRMENT;
};

const kindOf = (tag: string | undefined) => kinds.find(kind => kind.tag === tag);

const transformDisabilityTypeToDescription = (tag: string | undefined) => kindOf(tag)?.description;

/** How a disability is shown: by its key where the app knows it, else in the backend's words. */
export function disabilityOptionOf({ tag, description }: Omit<Disability, 'id'>) {
  const text = kindOf(tag)?.description ?? description ?? tag ?? '';
  const textKey = kinds.find(kind => kind.description === text)?.textKey;
  return { text, textKey, icon: kindOf(tag)?.icon ?? 'user' };
}

/** The listed kind that stands for the profile's tag as the special assistance of a ride. */
export function assistanceFor(tag: string | undefined, listed: readonly Disability[]) {
  const wanted = transformDisabilityTypeToDescription(tag);
  return wanted ? listed.find(({ description }) => description === wanted) : undefined;
}
