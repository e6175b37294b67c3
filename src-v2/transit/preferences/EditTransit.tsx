/*
 * Lets the rider choose modes and kinds of bus, and saves both. EditTransit loads the saved
 * preferences and hands them to PreferenceForm, which copies them into local state when it mounts.
 * Switches and bus buttons change only that draft. On confirming, the modes go to the backend
 * first; once it has accepted them, the kinds of bus go to the store and the panel closes.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import type { MultimodalUserPreferences } from '@/api/entities/transit/journey-search';
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { Shimmer } from '@/design/loading/Shimmer';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import {
  useMultimodalUserPreferencesGetQuery,
  useMultimodalUserPreferencesPostMutation,
} from '../endpoints/preference-endpoints';
import { getTransitType } from '../modes/modes';
import { BusTypeButtons } from './BusTypeButtons';
import { chooseBusTypes, selectBusTypes } from './bus-types';
import { CombinationalRouteCard } from './CombinationalRouteCard';
import { preferenceTexts as texts } from './preference-texts';
import { TransitOption, toggled } from './TransitOption';

/**
 * Sets the order of the rows and of the saved list. A saved mode outside it, such as 'Walk', gets
 * no switch and isn't sent by this form.
 */
const TRANSIT_MODES = ['Bus', 'Metro', 'Subway'] as const;
const WARNING_MS = 3000;

interface EditTransitProps {
  onClose(): void;
  /** Called once the backend has taken the preferences. */
  onEditTransitConfirmPress?(): void;
  /** Parts of the panel, all shown unless switched off. A mode that isn't shown is saved as it was. */
  showBusRoutes?: boolean;
  showMetroRoutes?: boolean;
  showTrainRoutes?: boolean;
  showCombinationalRoute?: boolean;
}

function PreferenceForm({
  saved,
  onClose,
  onEditTransitConfirmPress,
  showBusRoutes = true,
  showMetroRoutes = true,
  showTrainRoutes = true,
  showCombinationalRoute = true,
}: EditTransitProps & { saved: MultimodalUserPreferences }) {
  const theme = useTheme();
  const [save, { isLoading, isError }] = useMultimodalUserPreferencesPostMutation();
  const [modes, setModes] = useState(TRANSIT_MODES.filter(mode => saved.allowedTransitModes.includes(mode)));
  // Starts from the store's choice, but is a draft from then on. The store hears of it only after
  // a successful save.
  const [busTypes, setBusTypes] = useState(useAppSelector(selectBusTypes));
  const [isRefused, setIsRefused] = useState(false);

  // Takes the warning down after 3 seconds, and the cleanup stops the timer if the form goes away
  // sooner. A second refusal meanwhile changes no state and so doesn't restart it: refused at 0
  // and again at 2 seconds, the warning still goes at 3.
  useEffect(() => {
    if (!isRefused) return;
    const timer = setTimeout(() => setIsRefused(false), WARNING_MS);
    return () => clearTimeout(timer);
  }, [isRefused]);

  // Refuses to switch off the last mode: with ['Subway'], a press on Subway would give [], so the
  // modes stay and the warning shows. A press that is accepted takes the warning down at once.
  const onTransitSwitchChange = (mode: (typeof modes)[number]) => {
    const wanted = toggled(modes, mode);
    setIsRefused(wanted.length === 0);
    if (wanted.length > 0) setModes(wanted);
  };

  const handleConfirmPress = async () => {
    // The panel edits none of these, so they go back as they were loaded, with a missing list sent
    // as an empty one.
    const { journeyOptionsSortingType, busTransitTypes = [], subwayTransitTypes = [] } = saved;
    // Restores the fixed order, since toggled appends. Bus switched on after Subway is held as
    // ['Subway', 'Bus'] but sent as ['Bus', 'Subway'].
    const allowedTransitModes = TRANSIT_MODES.filter(mode => modes.includes(mode));
    const { error } = await save({
      body: { allowedTransitModes, journeyOptionsSortingType, busTransitTypes, subwayTransitTypes },
    });
    // Returning here keeps the panel open with the draft intact, and isError brings up the message
    // that nothing was saved.
    if (error) return logger.error('Failed to update preferences:', error);
    dispatch(chooseBusTypes(busTypes));
    onClose();
    onEditTransitConfirmPress?.();
  };

  // This hides rows only. A hidden mode stays in modes, so it is still saved and still counts as
  // the one that must be left on.
  const isShown = { Bus: showBusRoutes, Metro: showMetroRoutes, Subway: showTrainRoutes };
  // A refused switch takes precedence over a failed save for as long as its warning lasts.
  const warning = isRefused ? texts.KeepOneMode : isError && texts.PreferencesNotSaved;
  return (
    <>
      <View style={theme.style('gap-2')}>
        {TRANSIT_MODES.filter(mode => isShown[mode]).map(mode => (
          <TransitOption
            key={mode}
            mode={mode}
            isEnabled={modes.includes(mode)}
            onToggle={() => onTransitSwitchChange(mode)}
            subOptions={
              mode === 'Bus' && <BusTypeButtons selectedBusRoutes={busTypes} onBusRoutePress={setBusTypes} />
            }
          />
        ))}
      </View>
      {showCombinationalRoute && (
        <CombinationalRouteCard
          transitModes={TRANSIT_MODES.filter(mode => modes.includes(mode)).map(getTransitType)}
        />
      )}
      {warning && <Text role="alert" aria-live="assertive" textKey={warning} type="body-1" tone="danger" />}
      <Button
        textKey={texts.SaveTransitPreferences}
        testID="edit-transit-confirm"
        isLoading={isLoading}
        onPress={handleConfirmPress}
      />
    </>
  );
}

/** The modes that the rider's journeys may use. Nothing can be saved before the present choice has loaded. */
export function EditTransit(props: EditTransitProps) {
  const query = useMultimodalUserPreferencesGetQuery();
  const skeleton = TRANSIT_MODES.map(mode => (
    <Shimmer key={mode} width="100%" height={80} borderRadius={20} />
  ));
  return (
    <SheetFrame titleKey={texts.TransitPreferencesTitle} testID="edit-transit">
      <LoadedContent query={query} skeleton={skeleton}>
        {saved => <PreferenceForm saved={saved} {...props} />}
      </LoadedContent>
    </SheetFrame>
  );
}
