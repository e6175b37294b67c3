import type { ComponentType } from 'react';
import { navigate } from '@/app/routes/navigate';
import type { AppState } from '@/app/store/store';
import { isAppLogoPickerVisible } from '@/config/app-icon/evaluate-app-icon';
import { getBundledIcons } from '@/config/app-icon/launcher-icon';
import { selectAppConfig, selectAppIconConfig } from '@/config/selectors';
import type { LineIconName } from '@/design/icons/line-icons';
import { selectOfferedLanguages } from '@/i18n/offered-languages';
import type { AnyTextKey } from '@/i18n/translate';
import { inviteTexts } from '@/offers/referral/referral-texts';
import { paymentLabels } from '@/payments/payment-labels';
import { placesLabels } from '@/places/places-labels';
import { isSdkActionServed } from '@/platform/payment-sdk/payment-sdk';
import { buildSetting } from '@/platform/settings/build-settings';
import { openSafetySetup } from '@/safety/open-safety-setup';
import { openHelpHome } from '@/support/open-help';
import { profileTexts } from '../profile-texts';
import { whatsNewTexts } from '../whats-new/whats-new-texts';
import { AboutRow } from './AboutRow';
import { BusinessProfileRow, selectOffersBusinessProfiles } from './BusinessProfileRow';
import { LanguageRow } from './LanguageRow';
import { LogoutRow } from './LogoutRow';

export type ProfileMenuRow = { isShown?: (state: AppState) => boolean } & (
  | { icon: LineIconName; textKey: AnyTextKey; onPress: () => void }
  /** A row that holds a sheet, a value or a tag draws its own `ProfileOption`. */
  | { Row: ComponentType<{ isLastItem: boolean }> }
);

/** What the content service holds is shown only where there is one. */
const hasContentService = () => buildSetting('GLIMRA_URL') !== '';
const hasSettings = (state: AppState) =>
  hasContentService() && selectAppConfig(state).screenConfig.settingsScreen.optoutChannels.length > 0;
const hasIcons = () => isAppLogoPickerVisible(selectAppIconConfig(), getBundledIcons());

/**
 * The rows of the profile's menu, by the ids with which editions choose and order them. One line for each.
 */
export const profileMenu: Readonly<Record<string, ProfileMenuRow>> = {
  about: { Row: AboutRow },
  appIcon: {
    icon: 'grid',
    textKey: profileTexts.AppIcon,
    onPress: () => navigate('appLogo'),
    isShown: hasIcons,
  },
  businessProfile: { Row: BusinessProfileRow, isShown: selectOffersBusinessProfiles },
  preferences: {
    icon: 'sliders',
    textKey: profileTexts.Preferences,
    onPress: () => navigate('preferencesScreen'),
  },
  safety: { icon: 'shield', textKey: profileTexts.Safety, onPress: () => openSafetySetup({}, { pop: true }) },
  settings: {
    icon: 'message',
    textKey: 'Settings',
    onPress: () => navigate('settingsScreen'),
    isShown: hasSettings,
  },
  helpAndSupport: { icon: 'help', textKey: profileTexts.HelpAndSupport, onPress: openHelpHome },
  whatsNew: {
    icon: 'bell',
    textKey: whatsNewTexts.WhatsNew,
    onPress: () => navigate('whatsNew'),
    isShown: hasContentService,
  },
  myRewards: {
    icon: 'star',
    textKey: profileTexts.MyRewards,
    onPress: () => navigate('myRewardsScreen'),
  },
  offersAndEarnings: {
    icon: 'tag',
    textKey: profileTexts.OffersAndEarnings,
    onPress: () => navigate('offersScreen'),
  },
  referAndInvite: {
    icon: 'gift',
    textKey: inviteTexts.ReferAndInvite,
    onPress: () => navigate('referralScreen'),
  },
  favourites: {
    icon: 'heart',
    textKey: placesLabels.Favourites,
    onPress: () => navigate('manageFavourites'),
  },
  language: { Row: LanguageRow, isShown: state => selectOfferedLanguages(state).length > 1 },
  logout: { Row: LogoutRow },
  myRides: { icon: 'clock', textKey: profileTexts.MyRides, onPress: () => navigate('myRidesScreen') },
  paymentManagement: {
    icon: 'card',
    textKey: paymentLabels.PaymentManagement,
    onPress: () => navigate('paymentManagement'),
    isShown: () => isSdkActionServed('paymentManagement'),
  },
};
