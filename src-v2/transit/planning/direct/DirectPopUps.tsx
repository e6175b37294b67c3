/*
 * Interrupts the booking of a single ride with notices: a sheet about a bus that is boarded
 * elsewhere, and a footer with a sheet for a metro or train service that is closed. Both sheets
 * start open and are closed by local state, so they return only when their component is mounted
 * anew. The footer and its sheet take their wording from one hook that reads the closing hours in
 * the session, so the two agree.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import type { DrawnPictureName } from '@/design/pictures/drawn-picture-names';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { MODES, modeOfVehicle } from '../../modes/modes';
import { formatTime, processTimetableEntry } from '../../network/departure-times';
import { directTexts as texts } from '../../single-tickets/direct-texts';

function Illustration({ name }: { name: DrawnPictureName }) {
  const theme = useTheme();
  return (
    <View aria-hidden style={theme.style('h-32 p-4 rounded-2xl bg-page')}>
      <DrawnPicture name={name} />
    </View>
  );
}

/** Tells once that the chosen bus is boarded at another stop. */
export function SingleModeBusSourceChangePopUp({
  routeNumber = '',
  sourceStopName = '',
  handleOnConfirm,
}: {
  routeNumber?: string;
  sourceStopName?: string;
  handleOnConfirm?(): void;
}) {
  // The closing is remembered by this instance alone. A caller that has to tell of yet another
  // stop must give it a new key.
  const [isVisible, setIsVisible] = useState(true);
  if (!isVisible) return null;
  // Runs the caller's optional handler before the sheet goes; closing the sheet in another way
  // skips the handler.
  const confirm = () => {
    handleOnConfirm?.();
    setIsVisible(false);
  };
  return (
    <ShownSheet onClose={() => setIsVisible(false)}>
      <SheetFrame titleKey={texts.SourceStopSwitched} testID="source-stop-switched">
        <Illustration name="bus" />
        <Text textKey={texts.RouteDoesntStopAtNearest} args={[routeNumber, sourceStopName]} type="body-2" />
        <Button textKey={texts.ConfirmSourceStop} testID="confirm-source-stop" onPress={confirm} />
      </SheetFrame>
    </ShownSheet>
  );
}

interface ClosedService {
  vehicleType: string;
  onExploreOtherServices(): void;
}

function useClosedService(vehicleType: string) {
  const t = useTranslate();
  // A vehicle type without a mode of its own falls back to the metro's label and picture.
  const { label, picture } = modeOfVehicle(vehicleType) ?? MODES.metro;
  // SUBWAY has its own hours, and any other type reads those of the metro. Without an entry the
  // end time is undefined.
  const closedUntil = useAppSelector(
    ({ session }) => session.ptRestrictedHours?.[vehicleType === 'SUBWAY' ? 'subway' : 'metro']?.endTime,
  );
  // An empty result leaves no time, and the title that doesn't promise one is chosen below.
  const resumesAt = processTimetableEntry(closedUntil, 0)[0]?.time;
  const mode = t(label);
  const titleKey = resumesAt ? texts.ModeServiceUnavailableWithResume : texts.ModeServiceUnavailable;
  return { picture, mode, titleKey, args: [mode, resumesAt ? formatTime(resumesAt) : ''] };
}

const ExploreButton = ({ onPress }: { onPress(): void }) => (
  <Button textKey={texts.ExploreOtherServices} testID="explore-other-services-button" onPress={onPress} />
);

function ExploreOtherServicesPopUp({
  vehicleType,
  onExploreOtherServices,
  onClose,
}: ClosedService & { onClose(): void }) {
  const { picture, mode, titleKey, args } = useClosedService(vehicleType);
  // Closes the sheet before the handler leads away. The link below it merely closes the sheet,
  // which leaves the rider on the page.
  const leave = () => {
    onClose();
    onExploreOtherServices();
  };
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame titleKey={titleKey} titleArgs={args} testID="service-unavailable">
        <Illustration name={picture} />
        <ExploreButton onPress={leave} />
        <Button
          type="link"
          textKey={texts.ExploreTheRoute}
          args={[mode.toLowerCase()]}
          testID="explore-metro-route-button"
          onPress={onClose}
        />
      </SheetFrame>
    </ShownSheet>
  );
}

/** Stands in place of the pay button while metro or trains are closed, and says so in a sheet first. */
export function ExploreOtherServices(service: ClosedService) {
  const [isSheetOpen, setIsSheetOpen] = useState(true);
  // Read here as well as in the sheet, because this text remains after the sheet is closed.
  const { titleKey, args } = useClosedService(service.vehicleType);
  return (
    <SheetFrame testID="service-closed">
      <Text textKey={titleKey} args={args} type="body-1" tone="warning" />
      <ExploreButton onPress={service.onExploreOtherServices} />
      {isSheetOpen && <ExploreOtherServicesPopUp {...service} onClose={() => setIsSheetOpen(false)} />}
    </SheetFrame>
  );
}
