/*
 * Lets the rider pick a launcher icon from the options that the config and the bundled icons allow
 * together. A press hands the key to the icon manager, and the screen goes back once that is done.
 * The work runs through `useOneAtATime`, whose running state shows a spinner in the header.
 */
import { View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { goBack } from '@/app/routes/navigate';
import { useStillHere } from '@/app/routes/use-still-here';
import { useAppSelector } from '@/app/store/hooks';
import { getPickerOptions } from '@/config/app-icon/evaluate-app-icon';
import { appIconManager, appIconStore, getBundledIcons } from '@/config/app-icon/launcher-icon';
import { DEFAULT_APP_ICON } from '@/config/remote-defaults/app-icons';
import { selectAppIconConfig } from '@/config/selectors';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Image } from '@/design/pictures/Image';
import { Screen } from '@/design/screen/Screen';
import { ChoiceRow } from '@/design/selection/ChoiceRow';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { showToast } from '@/design/toast/show-toast';
import { profileTexts } from '../profile-texts';

async function choose(key: string, isStillHere: () => boolean) {
  const hasChanged = await appIconManager.applyUserChoice(key);
  // When the manager reports no change, the screen goes back without a message. If applying fails,
  // neither the toast nor the way back is reached.
  if (hasChanged)
    showToast(profileTexts.AppIconWillUpdateAfterYouLeaveTheApp, { tone: 'success', durationMs: 2500 });
  // Asked only after the wait, which is why `choose` gets a function and not a value: the rider
  // may have left meanwhile, and going back would then close some other screen.
  if (isStillHere()) goBack();
}

/** The choice of the launcher icon. */
export function AppLogo() {
  const options = getPickerOptions(useAppSelector(selectAppIconConfig), getBundledIcons());
  // Without a stored choice, the row of the default icon counts as chosen.
  const selected = appIconStore.getUserSelectedIcon() ?? DEFAULT_APP_ICON;
  const { isRunning: isApplying, run } = useOneAtATime();
  const isStillHere = useStillHere();
  return (
    <Screen
      titleKey={profileTexts.AppIcon}
      background="page"
      headerAction={isApplying && <ActivityIndicator />}
    >
      <Text
        textKey={profileTexts.AppIconHelp}
        type="body-2"
        tone="muted"
        style={tailwind.style('px-2 mb-4')}
      />
      <View accessibilityRole="radiogroup" style={tailwind.style('gap-2')}>
        {options.map(({ key, label, preview }) => (
          <ChoiceRow
            key={key}
            testID={`app-icon-${key}`}
            eventName="select-app-logo"
            icon={<Image aria-hidden image={preview} style={tailwind.style('w-14 h-14 my-1 rounded-2xl')} />}
            text={label}
            isChosen={key === selected}
            onPress={() => run(() => choose(key, isStillHere))}
          />
        ))}
      </View>
    </Screen>
  );
}
