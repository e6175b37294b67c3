/*
 * Describes the banners as data: title, icon, look and buttons, with each button naming the banner
 * that follows it. Small builders make the three sorts, which are questions, notices and closing
 * words, so that the registry reads as a graph of ids. `RideCheckBanner` walks that graph, and
 * `Banner` draws one node of it.
 */
import type { AnyTextKey } from '@/i18n/translate';
import type { ToolIcon } from '@/safety/parts/ToolCenterCard';
import { checkTexts as texts } from '../check-texts';

/**
 * `RideCheckBanner` singles out Undo alone. Whether any other button leads on or ends the path is
 * decided by its `nextBannerId`, so Dismiss and Chain mostly tell the reader what is meant.
 */
export const BannerActionType = { Dismiss: 'dismissBanner', Chain: 'chain', Undo: 'undoBanner' } as const;
export const APIEndpoint = {
  ReportAcIssue: 'reportACIssueAPICall',
  ReportExtraFare: 'reportExtraFareAPICall',
} as const;
/**
 * The union of the values above, under the same name as the object, so one import serves as both
 * type and value.
 */
export type APIEndpoint = (typeof APIEndpoint)[keyof typeof APIEndpoint];

/**
 * Both the registry and `bannerAccessibility` are records over this union, so a new id needs an
 * entry in each.
 */
export type BannerId =
  | 'acPreferenceBanner'
  | 'acPreferenceConfirmationBanner'
  | 'driverDemandExtraBanner'
  | 'driverDemandExtraConfirmationBanner'
  | 'vehicleCleanlinessBanner'
  | 'sorryActionBanner'
  | 'sorryActionBannerExtraFare'
  | 'thankyouRideBanner'
  | 'thankyouRideBannerExtraFare'
  | 'tollIncludedBanner'
  | 'tollAndParkingIncludedBanner'
  | 'parkingBanner';

export interface BannerButton {
  textKey: AnyTextKey;
  actionType: (typeof BannerActionType)[keyof typeof BannerActionType];
  /**
   * Without it a press ends the path and counts the check as handled.
   */
  nextBannerId?: BannerId;
  /** The report that a press files. */
  apiEndpoint?: APIEndpoint;
}

export interface BannerConfig {
  /** If the text has a placeholder, the app's name goes there. */
  titleTextKey: AnyTextKey;
  icon: ToolIcon;
  look: 'plain' | 'sorry' | 'thanks';
  /**
   * Also the button that the timer presses. On a question it stands for 'Yes' when the answer is
   * stored.
   */
  primaryButton: BannerButton;
  secondaryButton?: BannerButton;
  /**
   * In milliseconds. Without it the banner stays until a button is pressed.
   */
  autoDismissDuration?: number;
}

/**
 * Drawings for `LineIcon`, given as lists of SVG paths; the other banners name an icon instead,
 * such as 'cash'.
 */
const icons = {
  snowflake: ['M12 3v18M4.2 7.5l15.6 9M4.2 16.5l15.6-9', 'M9.5 4.5L12 7l2.5-2.5M9.5 19.5L12 17l2.5 2.5'],
  flag: ['M6 21V4', 'M6 5h12l-2.5 4 2.5 4H6'],
  sparkle: ['M11 4l1.9 5.6 5.6 1.9-5.6 1.9L11 19l-1.9-5.6-5.6-1.9 5.6-1.9z', 'M19 3v4M17 5h4'],
  barrier: ['M4 21V9h4v12', 'M2.5 21h7', 'M8 11.5L20.5 5l1 2.5L8 14.5'],
  parking: [
    'M5 3h14a2 2 0 012 2v14a2 2 0 01-2 2H5a2 2 0 01-2-2V5a2 2 0 012-2z',
    'M9.5 17V7H13a3 3 0 010 6H9.5',
  ],
} as const;

const chain = (textKey: AnyTextKey, nextBannerId: BannerId, apiEndpoint?: APIEndpoint): BannerButton => ({
  textKey,
  nextBannerId,
  apiEndpoint,
  actionType: BannerActionType.Chain,
});

/**
 * Yes is the primary button, and the report hangs on it alone: a No never files one. Neither
 * answer closes the banner for good, as both lead on.
 */
const question = (
  titleTextKey: AnyTextKey,
  icon: ToolIcon,
  yes: BannerId,
  no: BannerId,
  report?: APIEndpoint,
): BannerConfig => ({
  titleTextKey,
  icon,
  look: 'plain',
  primaryButton: chain(texts.Yes, yes, report),
  secondaryButton: chain(texts.No, no),
});

/**
 * A single button without a `nextBannerId`, so one press settles the check.
 */
const notice = (titleTextKey: AnyTextKey, icon: ToolIcon, textKey = texts.Gotit): BannerConfig => ({
  titleTextKey,
  icon,
  look: 'plain',
  primaryButton: { textKey, actionType: BannerActionType.Dismiss },
});

/**
 * `look` has to follow the spread, or the notice's 'plain' would win. After 5000 ms the banner
 * closes as if Okay had been pressed.
 */
const closing = (titleTextKey: AnyTextKey, icon: ToolIcon, look: BannerConfig['look']): BannerConfig => ({
  ...notice(titleTextKey, icon, texts.Okay),
  look,
  autoDismissDuration: 5000,
});

/**
 * The apology without Undo is the base; the one for the other checks is built from it below.
 */
const sorryActionBannerConfigExtraFare = closing(
  texts.SorryWellReviewThisAndTakeNecessaryAction,
  'check',
  'sorry',
);
const thankyouRideBannerConfigExtraFare = closing(texts.ThankYouForRidingWith, 'heart', 'thanks');
/**
 * Undo is the secondary button, so the timer, which presses the primary one, ends the path and
 * never steps back.
 */
const withUndo = { secondaryButton: { textKey: texts.Undo, actionType: BannerActionType.Undo } };
const sorryActionBannerConfig = { ...sorryActionBannerConfigExtraFare, ...withUndo };
const thankyouRideBannerConfig = { ...thankyouRideBannerConfigExtraFare, ...withUndo };

const askToReport = texts.DoYouWantToReportThisIssue;
/**
 * Both answers lead to banners with Undo, so the rider can come back here and choose again.
 */
const acPreferenceConfirmationBannerConfig = question(
  askToReport,
  icons.flag,
  'sorryActionBanner',
  'thankyouRideBanner',
  APIEndpoint.ReportAcIssue,
);
/**
 * Both answers lead to the banners without Undo, so unlike the AC path this one can't be stepped
 * back.
 */
const driverDemandExtraConfirmationBannerConfig = question(
  askToReport,
  icons.flag,
  'sorryActionBannerExtraFare',
  'thankyouRideBannerExtraFare',
  APIEndpoint.ReportExtraFare,
);

/** Every banner of a ride. Each question leads on to an apology or a thank-you. */
export const bannerRegistry: Record<BannerId, BannerConfig> = {
  acPreferenceBanner: question(
    texts.HasYourDriverSetTheACAsPerYourPreference,
    icons.snowflake,
    'thankyouRideBanner',
    'acPreferenceConfirmationBanner',
  ),
  acPreferenceConfirmationBanner: acPreferenceConfirmationBannerConfig,
  driverDemandExtraBanner: question(
    texts.DidTheDriverAskForExtraFare,
    'cash',
    'driverDemandExtraConfirmationBanner',
    'thankyouRideBanner',
  ),
  driverDemandExtraConfirmationBanner: driverDemandExtraConfirmationBannerConfig,
  vehicleCleanlinessBanner: question(
    texts.IsYourVehicleClean,
    icons.sparkle,
    'thankyouRideBanner',
    'sorryActionBanner',
  ),
  sorryActionBanner: sorryActionBannerConfig,
  sorryActionBannerExtraFare: sorryActionBannerConfigExtraFare,
  thankyouRideBanner: thankyouRideBannerConfig,
  thankyouRideBannerExtraFare: thankyouRideBannerConfigExtraFare,
  tollIncludedBanner: notice(texts.TollChargesareincludedinyourFinalFare, icons.barrier),
  tollAndParkingIncludedBanner: notice(texts.TollAndParkingChargesIncludedInYourFinalFare, icons.barrier),
  parkingBanner: notice(texts.ParkingChargesareincludedinyourFinalFare, icons.parking),
};

/** @public No check leads to it. */
export const tollNotIncludedBannerConfig = notice(
  texts.TollChargesareNOTincludedinyourFinalFare,
  icons.barrier,
);
/** @public No check leads to it. */
export const nonAcBannerConfig = notice(texts.EnjoyYourBudgetFriendly, 'wallet', texts.Okay);
