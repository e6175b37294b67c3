/*
 * Explains what emergency contacts can see and do, in a card on live sharing and, where the SOS is
 * enabled, a second one on emergencies. The configuration decides what is promised, so the page
 * doesn't describe an SOS that is switched off. The screen's back action and the Done button both
 * call onBack.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { Screen } from '@/design/screen/Screen';
import { tailwind } from '@/design/styling/utility-classes';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { safetyTexts } from '../../safety-texts';
import { selectSafetyLine } from '../../sos/dial';
import { SafetyPicture } from '../art/SafetyPicture';
import { AlertIcon, Chat, Headphone, LiveTracking, type SafetyIcon } from '../art/safety-icons';
import { Card } from '../cards/Card';
import { HeroTitle, InfoCard, SimpleInfoItem } from '../cards/info-cards';
import { setupTexts } from '../setup-texts';
import { stageTexts as texts } from '../stages/stage-texts';

/**
 * Takes text keys and translates them for SimpleInfoItem. DriverSafetyStandards builds its cards
 * with it too, so a change here shows on both pages.
 */
export function ActionItem({
  icon,
  title,
  description,
}: {
  icon: SafetyIcon;
  title: AnyTextKey;
  description: AnyTextKey;
}) {
  const t = useTranslate();
  return <SimpleInfoItem icon={icon} title={t(title)} description={t(description)} />;
}

/** What an emergency contact sees and can do. */
export function TrustedContactsHelp({ onBack }: { onBack(): void }) {
  // Needed for HeroTitle and InfoCard, which get finished texts. ActionItem is given the bare
  // keys, since it translates them itself and a text translated here would go through twice.
  const t = useTranslate();
  // The page needs to know only whether there is a line, not which number it has. Any value but
  // undefined counts as one.
  const hasSafetyLine = useAppSelector(selectSafetyLine) !== undefined;
  // This governs the whole second card. The row for the safety team sits inside it, so it needs
  // both the SOS and a safety line: with a line but no SOS, neither that row nor the one for the
  // police appears.
  const hasSos = useAppSelector(selectAppConfig).sosConfig.enableSos;
  return (
    <Screen
      testID="contacts-help-page"
      background="page"
      onBack={onBack}
      footer={<Button testID="done-button" textKey="Done" onPress={onBack} />}
    >
      <View style={tailwind.style('gap-4')}>
        <HeroTitle title={t(setupTexts.HowCanEmergencyContactsHelp)} />
        <Card>
          <InfoCard
            title={t(texts.LiveSharingActions)}
            subtitle={t(texts.AsAEmergencyContactYouCanPerformTheFollowingActions)}
          />
          <SafetyPicture image="vr_ic_live_sharing_actions" height={180} />
          <ActionItem
            icon={LiveTracking}
            title={texts.LiveTracking}
            description={texts.GetNotifiedAndTrackWhenYourEmergencyContactSharesLiveLocation}
          />
          <ActionItem
            icon={Chat}
            title={texts.Chatwithemergencycontact}
            description={texts.UseTheInAppChatToStayInTouch}
          />
        </Card>
        {hasSos && (
          <Card>
            <InfoCard
              title={t(setupTexts.EmergencyActions)}
              subtitle={t(texts.WhenSOSisactivatedyoullbenotifiedandcantakeaction)}
            />
            <SafetyPicture image="vr_ic_emergency_actions" height={180} />
            <ActionItem
              icon={AlertIcon}
              title={safetyTexts.CallPolice}
              description={texts.PlacesACallDirectlyToTheNearestPoliceControlCentre}
            />
            {hasSafetyLine && (
              <ActionItem
                icon={Headphone}
                title={safetyTexts.CallSafetyTeam}
                description={texts.PlacesACallToThe247SafetyTeamDuringAnActiveRide}
              />
            )}
          </Card>
        )}
      </View>
    </Screen>
  );
}
