/*
 * Compares the saved modes with the vehicles that run in the network and with the modes of the
 * journeys found, and names those that the rider is missing. The button saves the preferences with
 * these modes added, then calls onShowAll, or reports the failure if the save is refused. Nothing
 * is rendered until the preferences have loaded, nor when there is no mode to name.
 */
import { View } from 'react-native';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { tellFailure } from '@/design/toast/tell-failure';
import { useTranslate } from '@/i18n/translate';
import {
  useMultimodalUserPreferencesGetQuery,
  useMultimodalUserPreferencesPostMutation,
} from '../endpoints/preference-endpoints';
import { modeOfVehicle } from '../modes/modes';
import { usePublicTransportData } from '../network/use-public-transport-data';
import { preferenceTexts as texts } from './preference-texts';

/**
 * The order here is the order of the sentences in the notice and of the modes added on saving.
 */
const WITHOUT = [
  ['Bus', texts.WithoutBuses],
  ['Metro', texts.WithoutMetro],
  ['Subway', texts.WithoutTrains],
] as const;

interface HiddenModesNoticeProps {
  /** What the search has found. Without any other way, that may be a vehicle that was switched off. */
  journeys: readonly Pick<JourneyData, 'modes'>[];
  onShowAll(): void;
}

/** Reminds a rider of the vehicles that they have switched off, perhaps only for a rainy day. */
export function HiddenModesNotice({ journeys, onShowAll }: HiddenModesNoticeProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { data: saved } = useMultimodalUserPreferencesGetQuery();
  const [save, { isLoading }] = useMultimodalUserPreferencesPostMutation();
  // Until the network data is there, no mode counts as running, and so the notice stays away.
  const routes = usePublicTransportData().data?.routes ?? [];
  const runs = (mode: string) =>
    routes.some(({ vehicleType }) => modeOfVehicle(vehicleType)?.travelMode === mode);
  // Without loaded preferences this holds for any mode that the journeys lack, so the result
  // counts only together with the check of saved below.
  const isHidden = (mode: (typeof WITHOUT)[number][0]) =>
    !saved?.allowedTransitModes.includes(mode) && !journeys.some(({ modes }) => modes.includes(mode));
  // With Metro, Subway and Walk saved, no journeys found and buses running, this leaves just Bus.
  // One journey by bus among the results is enough to leave nothing.
  const hidden = WITHOUT.filter(([mode]) => isHidden(mode) && runs(mode));
  if (!saved || hidden.length === 0) return null;

  // Takes the preferences as a parameter because TypeScript doesn't carry the null check above
  // into a function declaration.
  async function showAll(before: NonNullable<typeof saved>) {
    // Adds to the saved modes instead of replacing them, so Walk, which has no sentence here, is
    // kept. A mode that is off but doesn't run isn't in hidden and stays off.
    const allowedTransitModes = [...before.allowedTransitModes, ...hidden.map(([mode]) => mode)];
    const { error } = await save({ body: { ...before, allowedTransitModes } });
    if (error) tellFailure(texts.PreferencesNotSaved);
    else onShowAll();
  }
  return (
    <View testID="hidden-modes" style={theme.style('flex-row items-center gap-2 px-3 rounded-2xl bg-fill')}>
      <Text
        textWithoutTranslation={hidden.map(([, textKey]) => t(textKey)).join(' ')}
        type="body-4"
        style={theme.style('flex-1')}
      />
      <Button
        type="link"
        size="sm"
        testID="show-all-modes"
        textKey={texts.ShowHiddenModes}
        isLoading={isLoading}
        onPress={() => showAll(saved)}
      />
    </View>
  );
}
