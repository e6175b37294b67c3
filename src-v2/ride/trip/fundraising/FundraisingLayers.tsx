/*
 * Draws the controller from FundraisingContext in two places: the banner among the sections, and
 * the sheets with the toast. Both read the same controller, so a press in the banner opens a sheet
 * through refs that are attached here, and an amount sent from one shows as in flight in the
 * other. Outside the provider both draw nothing.
 */
import { use } from 'react';
import { useTranslate } from '@/i18n/translate';
import { FundraisingBanner } from '@/offers/fundraising/banner/FundraisingBanner';
import { FundraisingContributionToast } from '@/offers/fundraising/banner/FundraisingContributionToast';
import { fundraisingTexts } from '@/offers/fundraising/fundraising-texts';
import { RideFundraisingCustomTipSheet } from '@/offers/fundraising/sheets/RideFundraisingCustomTipSheet';
import { RideFundraisingEditSheet } from '@/offers/fundraising/sheets/RideFundraisingEditSheet';
import { RideFundraisingSheet } from '@/offers/fundraising/sheets/RideFundraisingSheet';
import { useDriverPhotoUri } from '../../driver/use-driver-photo-uri';
import { FundraisingContext } from './RideFundraising';
import type { RideFundraisingController } from './use-ride-fundraising';

/**
 * Calls a hook itself, so it has to run on each render of its component, before any early return.
 */
const useTitle = (beneficiaryName: string) =>
  useTranslate()(fundraisingTexts.helpdrivergethealthinsurance, [beneficiaryName]);

/** The sheets in which the rider chooses an amount, and what came of it. */
export function FundraisingLayers() {
  const controller = use(FundraisingContext);
  if (!controller) return null;
  // The toast does not depend on `available`: how the last change went can still be read when
  // contributions have closed meanwhile. Other words give it another key, so it mounts anew.
  const { available, toast, dismissToast } = controller;
  return (
    <>
      {available && <Sheets {...controller} />}
      {toast && <FundraisingContributionToast key={toast.message} {...toast} onClose={dismissToast} />}
    </>
  );
}

function Sheets({ sheetRefs, driver, ...controller }: RideFundraisingController) {
  const title = useTitle(controller.beneficiaryName);
  const driverPhotoUri = useDriverPhotoUri(driver?.driverImage);
  // What each of the three sheets needs to send an amount.
  const shared = {
    maxAmount: controller.maxTipRupees,
    submitInFlight: controller.submitInFlight,
    onContribute: controller.submitContribution,
  };
  // Only for the sheets that show what is given already and let the rider take it back; the sheet
  // for a custom amount does without.
  const known = {
    presetAmounts: controller.presetAmounts,
    currentAmount: controller.contributedAmount,
    onRemove: controller.removeContribution,
  };
  return (
    <>
      <RideFundraisingSheet
        sheetRef={sheetRefs.contribute}
        {...shared}
        {...known}
        title={title}
        fundedAmount={controller.fundedAmountDisplay}
        targetAmount={controller.targetAmountDisplay}
        progressPercent={controller.progressPercent}
      />
      <RideFundraisingCustomTipSheet sheetRef={sheetRefs.customTip} {...shared} />
      <RideFundraisingEditSheet
        sheetRef={sheetRefs.edit}
        {...shared}
        {...known}
        title={title}
        driverPhotoUri={driverPhotoUri}
      />
    </>
  );
}

/** The driver's goal among the sections of the ride's sheet. Without one there is nothing, and no gap. */
export function FundraisingSection() {
  const controller = use(FundraisingContext);
  return controller?.available ? <Banner {...controller} /> : null;
}

/**
 * A component of its own because `useTitle` is a hook, while FundraisingSection may have a
 * campaign on one render and none on the next. A preset is sent at once; the other three presses
 * only open a sheet.
 */
const Banner = (controller: RideFundraisingController) => (
  <FundraisingBanner
    title={useTitle(controller.beneficiaryName)}
    targetAmount={controller.targetAmountDisplay}
    fundedAmount={controller.fundedAmountDisplay}
    progressPercent={controller.progressPercent}
    presetAmounts={controller.presetAmounts}
    contributedAmount={controller.contributedAmount}
    celebrationAmount={controller.celebrationAmount}
    submitInFlight={controller.submitInFlight}
    pendingAmount={controller.pendingAmount}
    onContribute={controller.openContributeSheet}
    onContributePreset={controller.contributePreset}
    onCustomPress={controller.openCustomTipSheet}
    onEditContribution={controller.openEditSheet}
  />
);
