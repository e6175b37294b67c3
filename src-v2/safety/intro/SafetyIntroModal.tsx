/*
 * Shows a sheet that introduces the safety features for as long as a flag in the session slice is
 * unset. The sheet, its frame and the start button all get the same close function, which sets
 * that flag; the selector then gives true and the sheet is no longer rendered. The app's config
 * decides whether there is a video and how the line on contacts is worded.
 */
import { View } from 'react-native';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { useTheme } from '@/design/theme/theme';
import { VideoPlayer } from '@/design/video/VideoPlayer';
import { PointersView } from '../parts/PointersView';
import { toolIcons } from '../tool-icons';
import { introTexts as texts } from './intro-texts';

/**
 * Setting the flag is the only thing that closes the sheet, as no component here keeps an open
 * state.
 */
const close = () => void dispatch(sessionActions.setHasSafetyIntroModalShown(true));

/**
 * Any use of onClose counts as having seen the introduction. The start button does no more than
 * that: it doesn't navigate, because the setup is already underneath.
 */
function SafetyIntroSheet({ onClose }: { onClose(): void }) {
  const theme = useTheme();
  // With enableSos off, uri is falsy and the player is left out, as it also is when the config has
  // no video address. The same switch picks the contacts text that doesn't promise an alert.
  const { enableSos, videoUrls } = useAppSelector(selectAppConfig).sosConfig;
  // The introduction shows how to raise an SOS.
  const uri = enableSos && videoUrls.emergencyActionsAndroid;
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame testID="safety-intro" titleKey={texts.SafetyIntroTitle} onClose={onClose}>
        <View style={theme.style('w-14 h-14 items-center justify-center rounded-full bg-accent')}>
          <LineIcon name={toolIcons.shieldCheck} size={30} color={theme.onAccent} />
        </View>
        {!!uri && (
          <VideoPlayer
            source={{ uri }}
            autoPlay
            muted
            shouldLoop
            resizeMode="cover"
            containerStyle={theme.style('min-h-64 max-h-64 overflow-hidden rounded-2xl bg-fill')}
          />
        )}
        <PointersView
          pointerIcon={toolIcons.addContact}
          descriptionTextKey={enableSos ? texts.SafetyIntroContacts : texts.SafetyIntroContactsWithoutSos}
        />
        <PointersView pointerIcon="pin" descriptionTextKey={texts.SafetyIntroSharing} />
        <PointersView pointerIcon={toolIcons.police} descriptionTextKey={texts.SafetyIntroTools} />
        <Button testID="safety-intro-start" textKey={texts.SafetyIntroStart} onPress={onClose} />
      </SheetFrame>
    </ShownSheet>
  );
}

/** Introduces the safety features at the first visit to their setup, and never again. */
export const SafetyIntroModal = () =>
  useAppSelector(({ session }) => session.hasSafetyIntroModalShown) ? null : (
    <SafetyIntroSheet onClose={close} />
  );
