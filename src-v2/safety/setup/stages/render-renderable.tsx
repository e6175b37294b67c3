/*
 * Draws the data entries of a stage's page by looking up the component that belongs to an entry's
 * type and passing it the entry's props. Stage code can thus describe pages without handling
 * components.
 */
import type { ComponentProps, ComponentType } from 'react';
import { AccessibilitySettingsCard } from '../cards/AccessibilitySettingsCard';
import { AddContactButton, DefaultContactCard, DefaultContactSelector } from '../cards/contact-cards';
import {
  ActionGrid,
  HeroSubtitle,
  HeroTitle,
  InfoActionCard,
  InfoCard,
  MoreActionsCard,
  SectionHeader,
  SimpleInfoItem,
} from '../cards/info-cards';
import { LoadingOverlay } from '../cards/LoadingOverlay';
import { HeroImage, LargeImageCard } from '../cards/picture-cards';
import { DropdownCard, ToggleCard, ToggleSetting } from '../cards/setting-cards';
import { ShareOptionSelector, TrustedContactsList } from '../contacts/TrustedContactsList';

/**
 * Adding a component here also adds its entry type to StageComponent, since that type is derived
 * from these keys.
 */
const kinds = {
  HeroImage,
  HeroTitle,
  HeroSubtitle,
  SectionHeader,
  LargeImageCard,
  InfoCard,
  InfoActionCard,
  SimpleInfoItem,
  ActionGrid,
  MoreActionsCard,
  ToggleCard,
  ToggleSetting,
  DropdownCard,
  AccessibilitySettingsCard,
  AddContactButton,
  DefaultContactCard,
  DefaultContactSelector,
  TrustedContactsList,
  ShareOptionSelector,
  LoadingOverlay,
};
type Kinds = typeof kinds;

/** One thing on a stage's page, as data. */
export type StageComponent = {
  /**
   * Makes one pair per key and joins them in a union, so 'HeroTitle' is accepted just with the
   * props of HeroTitle.
   */
  [Kind in keyof Kinds]: { type: Kind; props: ComponentProps<Kinds[Kind]> };
}[keyof Kinds];

export function renderRenderable({ type, props }: StageComponent, index = 0) {
  // A type without a component draws nothing instead of throwing. The index keeps keys apart when
  // a type occurs twice, as in HeroTitle-1 and HeroTitle-4.
  const Kind = kinds[type] as ComponentType<typeof props> | undefined;
  return Kind ? <Kind key={`${type}-${index}`} {...props} /> : null;
}
