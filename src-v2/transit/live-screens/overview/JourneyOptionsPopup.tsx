/*
 * Builds the menu for the journey as a whole: a preview of its map above a list of options. The
 * options are plain data mapped to rows, and each row closes the menu before it runs its handler;
 * what a handler does is up to `LiveJourneyOverviewFlow`. The preview looks up its picture by the
 * journey's id and renders nothing if there is none.
 */
import { type RefObject, useEffect, useState } from 'react';
import { View } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { modeGlyphs } from '@/design/icons/mode-glyphs';
import { Image } from '@/design/pictures/Image';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { getMapSnapshotWithExpiryCheck, showableUri } from '@/maps/map-snapshots';
import { screenTexts as texts } from '../../live/screen-texts';
import type { ChipAction } from '../pieces/ActionChips';
import { popupTexts } from '../popups/popup-texts';
import { PopUpModalConfig } from '../sheets/PopUpModalConfig';
import { TransitOptionItem } from '../sheets/UpdateTransitBottomSheet';

/** The width of the map's preview, divided by its height. */
export const PREVIEW_SHAPE = 2.6;

/** The picture that was taken of the journey's map, else the edition's, else nothing. */
function MapPreview({ journeyId }: { journeyId: string }) {
  const theme = useTheme();
  const { uiConfig, assets } = useAppSelector(selectAppConfig);
  // Stays undefined until a stored picture has been made showable, so the fallback, if the
  // configuration allows one, is what appears meanwhile.
  const [snapshot, setSnapshot] = useState<string>();
  const [hasFailed, setHasFailed] = useState(false);
  useEffect(() => {
    const stored = getMapSnapshotWithExpiryCheck(journeyId);
    // If `showableUri` rejects, `setSnapshot` isn't reached and the preview stays with the
    // fallback or with nothing.
    if (stored)
      void quietly('Failed to load map snapshot:', async () => setSnapshot(await showableUri(stored)));
  }, [journeyId]);
  const uri = snapshot ?? (uiConfig.showMapFallback ? assets.fallbackJourneyImageUri : undefined);
  // A picture that can't be loaded takes the whole frame away, rather than leaving an empty grey
  // box above the options.
  if (!uri || hasFailed) return null;
  return (
    <View aria-hidden style={theme.style('overflow-hidden rounded-2xl bg-fill')}>
      <Image
        image={uri}
        resizeMode="cover"
        onError={() => setHasFailed(true)}
        style={{ aspectRatio: PREVIEW_SHAPE }}
      />
    </View>
  );
}

/**
 * `isMuted` only chooses the label of the mute option here. Whether a press unmutes at once or
 * asks first is decided by the handler.
 */
interface JourneyOptionsPopupProps {
  sheetRef: RefObject<SheetHandle | null>;
  journeyId: string;
  isMuted: boolean;
  onViewJourneyPlan(): void;
  onOtherOptions(): void;
  onDirectRidePress(): void;
  onPressSafety(): void;
  onMuteJourney(): void;
  onCompleteJourney(): void;
}

/** What concerns the journey as a whole. */
export function JourneyOptionsPopup({ sheetRef, journeyId, isMuted, ...on }: JourneyOptionsPopupProps) {
  const t = useTranslate();
  // The rows appear in this order. Each `id` serves as React key, test id and chosen option alike,
  // so it must stay unique.
  const options: ChipAction[] = [
    { id: 'journey-option-plan', icon: 'map', textKey: texts.ViewJourneyPlan, onPress: on.onViewJourneyPlan },
    {
      id: 'journey-option-others',
      icon: 'search',
      textKey: popupTexts.OtherOptions,
      onPress: on.onOtherOptions,
    },
    {
      id: 'journey-option-ride',
      icon: modeGlyphs.car,
      textKey: texts.BookDirectRide,
      onPress: on.onDirectRidePress,
    },
    { id: 'journey-option-safety', icon: 'shield', textKey: texts.JourneySafety, onPress: on.onPressSafety },
    {
      id: 'journey-option-mute',
      icon: 'bell',
      textKey: isMuted ? texts.UnmuteJourney : texts.MuteJourney,
      onPress: on.onMuteJourney,
    },
    {
      id: 'journey-option-complete',
      icon: 'check',
      textKey: texts.CompleteJourney,
      onPress: on.onCompleteJourney,
    },
  ];
  return (
    <PopUpModalConfig testID="journey-options-popup" sheetRef={sheetRef} title={t(texts.JourneyOptionsLabel)}>
      <MapPreview journeyId={journeyId} />
      {options.map(({ id, icon, textKey, onPress }) => (
        <TransitOptionItem
          key={id}
          testID={id}
          chosen={{ option: id }}
          title={t(textKey)}
          picture={<LineIcon name={icon} size={22} />}
          onSelect={() => {
            // The menu goes first because several handlers present a sheet of their own, such as
            // the plan or a confirmation, which would otherwise open while this one is still up.
            sheetRef.current?.dismiss();
            onPress?.();
          }}
        />
      ))}
    </PopUpModalConfig>
  );
}
