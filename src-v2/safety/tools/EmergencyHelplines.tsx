/*
 * Lists up to three phone numbers, each as a row that dials when pressed. Two come from the store
 * and one from the emergency settings, and a number that is absent simply has no row.
 */
import { useAppSelector } from '@/app/store/hooks';
import { selectAppReadableName } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { SafetyActionRows } from '../parts/SafetyActionRow';
import { SafetyCard } from '../parts/SafetyCard';
import { safetyTexts as texts } from '../safety-texts';
import { useEmergencySettings } from '../settings/emergency-settings-api';
import { dial, selectPoliceNumber, selectSafetyLine } from '../sos/dial';
import { toolIcons } from '../tool-icons';

/** The numbers that the edition and the backend name. */
export function EmergencyHelplines() {
  const police = useAppSelector(selectPoliceNumber);
  const safetyLine = useAppSelector(selectSafetyLine);
  const appName = useAppSelector(selectAppReadableName);
  // Undefined as long as there are no settings; the row joins the list on the render that brings
  // them.
  const localPolice = useEmergencySettings()?.localPoliceNumber;
  // The order here is the order on the screen. A local number equal to the general one is dropped:
  // with '112' for both, only the first police row stays.
  const helplines = [
    [texts.HelplinePolice, toolIcons.police, police],
    [texts.HelplineLocalPolice, 'phone', localPolice === police ? undefined : localPolice],
    [texts.HelplineSafetyLine, toolIcons.headphones, safetyLine],
  ] as const;
  // An empty string is dropped like undefined, so no row is left without something to dial.
  const rows = helplines
    .filter(([, , number]) => number)
    .map(([titleTextKey, icon, number]) => ({
      testID: `helpline-${titleTextKey}`,
      icon: <LineIcon name={icon} size={22} />,
      titleTextKey,
      titleArgs: [appName],
      status: <Text textWithoutTranslation={number} type="callout-1" tone="info" />,
      onPress: () => dial(number),
    }));
  return (
    <Screen testID="emergency-helplines" titleKey={texts.HelplinesTitle} background="page">
      <SafetyCard>
        <SafetyActionRows rows={rows} />
      </SafetyCard>
    </Screen>
  );
}
