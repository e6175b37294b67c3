/*
 * Joins built-in, translated texts with the configured ones and hands the result to the general
 * video sheet. The caller owns `sheetRef` and opens the sheet through it.
 */
import type { RefObject } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { useTranslate } from '@/i18n/translate';
import { startTransitSearch } from '../actions/open-stage';
import { GenericVideoBottomSheet } from './GenericVideoBottomSheet';
import { type VideoSheetConfig, videoSheetConfigOf } from './video-sheet-config';
import { videoSheetTexts as texts } from './video-sheet-texts';

/** Introduces the city's public transport, and leads to the search for a journey. */
export function VelkaTransitVideoBottomSheet({ sheetRef }: { sheetRef: RefObject<SheetHandle | null> }) {
  const t = useTranslate();
  const configured = useAppSelector(state => selectNewFeatureFlags(state).velkaTransitServicePopupConfig);
  const { enableLiveTracking } = useAppSelector(selectAppConfig).flowConfig;
  // The configured values are spread last and so win over the defaults above them. A configuration
  // that can't be read becomes `{}`, which leaves the defaults in place, without media.
  const config: VideoSheetConfig = {
    title: t(texts.TransitSheetTitle),
    subtitle: t(texts.TransitSheetSubtitle),
    descriptionText: t(
      enableLiveTracking ? texts.TransitSheetDescription : texts.TransitSheetDescriptionWithoutLive,
    ),
    buttonText: t(texts.PlanAJourney),
    ...videoSheetConfigOf(configured),
  };
  return (
    <GenericVideoBottomSheet
      sheetRef={sheetRef}
      config={config}
      onButtonPress={() => {
        // The general sheet doesn't close on its main button, so it's dismissed here before the
        // search starts.
        sheetRef.current?.dismiss();
        startTransitSearch();
      }}
    />
  );
}
