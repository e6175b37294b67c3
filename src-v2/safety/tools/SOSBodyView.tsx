/*
 * Builds the classic screen's body from the stage of the SOS, and the list of what an SOS will do.
 * Until the SOS is activated the upper card explains it; afterwards the card holds the contacts to
 * call, if there are any. The tools below are picked by the stage too, together with the active
 * tool and the presence of a safety centre.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { isLocationOff } from '@/places/location/location-permission';
import { standInPosition } from '@/places/location/mock-position';
import { FerroxSafetyTools } from '../centre/FerroxSafetyTools';
import { selectHasSafetyCentre } from '../centre/has-safety-centre';
import { TapToCall } from '../contacts/TapToCall';
import { openTrustedContacts } from '../open-safety-setup';
import { PointersView } from '../parts/PointersView';
import { SafetyCard } from '../parts/SafetyCard';
import { AudioRecorderView, handleRecordAudio } from '../recording/AudioRecorderView';
import { safetyTexts as texts } from '../safety-texts';
import { selectSosCallee } from '../sos/sos-commands';
import { type SosRide, selectActiveSafetyTool, selectSafetyFlow, selectSosStage } from '../sos/sos-slice';
import { toolIcons } from '../tool-icons';
import { RenderSafetyToolCard, SOSToolsSection } from './SOSToolsSection';

/** What an SOS will do, for a rider who has not raised one yet. */
export function SOSInfoView({
  ride,
  isEmergencyContactEditable,
}: {
  ride: SosRide;
  isEmergencyContactEditable: boolean;
}) {
  const theme = useTheme();
  // A contact without a name is listed by number, so one called Asha and a nameless one with the
  // number 123 read as "Asha, 123".
  const names = useAppSelector(selectEmergencyContacts).map(({ name, mobileNumber }) => name || mobileNumber);
  // The flow is looked up for this ride. Any value but 'POLICE', a missing one included, is
  // described as alerting the safety team.
  const goesToPolice = useAppSelector(state => selectSafetyFlow(state, ride.rideId)) === 'POLICE';
  const callee = useAppSelector(selectSosCallee);
  const hasContacts = names.length > 0;
  const [isLocationUnknown, setIsLocationUnknown] = useState(false);
  useEffect(() => {
    if (!standInPosition()) void isLocationOff().then(setIsLocationUnknown);
  }, []);
  // This is about the rider's own position. If the passenger is 'other', the pointer speaks of the
  // car instead, whatever the location setting is.
  const ownLocation = isLocationUnknown ? texts.SosLocationNotShared : texts.SosSharesLocation;
  return (
    <View style={theme.style('gap-2.5 py-2.5')}>
      <Text textKey={texts.WhatAnSosDoes} type="subhead-1" accessibilityRole="header" />
      <PointersView
        pointerIcon={goesToPolice ? toolIcons.police : toolIcons.headphones}
        descriptionTextKey={goesToPolice ? texts.SosAlertsPolice : texts.SosAlertsSafetyTeam}
      />
      <PointersView
        pointerIcon="pin"
        descriptionTextKey={ride.passenger === 'other' ? texts.SosSharesCar : ownLocation}
      />
      <PointersView
        pointerIcon="user"
        descriptionTextKey={hasContacts ? texts.SosAlertsContacts : texts.SosHasNoContacts}
        descriptionArgs={[names.join(', ')]}
      />
      {callee && (
        <PointersView pointerIcon="phone" descriptionTextKey={texts.SosDials} descriptionArgs={[callee]} />
      )}
      {isEmergencyContactEditable && (
        <Button
          testID="safety_edit_contacts"
          type="secondary"
          size="md"
          textKey={hasContacts ? texts.EditEmergencyContacts : texts.AddEmergencyContacts}
          onPress={openTrustedContacts}
        />
      )}
    </View>
  );
}

/**
 * The row holds the siren alone. The recording handler is passed because the props demand it, but
 * no card here uses it.
 */
const ActiveSafetyToolView = ({ ride }: { ride: SosRide }) => (
  <RenderSafetyToolCard safetyToolList={['PlaySiren']} ride={ride} onRecordAudioClick={handleRecordAudio} />
);

/** The classic screen's body: the contacts or what an SOS does, and the tools. */
export function SOSBodyView({ ride }: { ride: SosRide }) {
  const theme = useTheme();
  const stage = useAppSelector(selectSosStage);
  const activeTool = useAppSelector(selectActiveSafetyTool);
  const contacts = useAppSelector(selectEmergencyContacts);
  const hasSafetyCentre = useAppSelector(selectHasSafetyCentre);
  const isActivated = stage === 'Activated';

  // The order of the checks matters. An activated SOS with a safety centre gets the centre's tools
  // and nothing else. During the countdown just the siren's card remains, and only while the siren
  // is the active tool, so that it can still be stopped. What is left, including an activated SOS
  // without a safety centre, gets the classic tools, with the recorder above them while
  // RecordAudio is active.
  function tools() {
    if (isActivated && hasSafetyCentre) return <FerroxSafetyTools ride={ride} />;
    if (stage === 'Activating') return activeTool === 'PlaySiren' && <ActiveSafetyToolView ride={ride} />;
    return (
      <>
        {activeTool === 'RecordAudio' && <AudioRecorderView ride={ride} />}
        <SOSToolsSection design="classic" ride={ride} onRecordAudioClick={handleRecordAudio} />
      </>
    );
  }
  // The explanation stays during the countdown, but its button for editing contacts goes, as it
  // would lead away from the screen.
  return (
    <>
      {!isActivated && (
        <SafetyCard>
          <SOSInfoView ride={ride} isEmergencyContactEditable={stage === 'DeActivated'} />
        </SafetyCard>
      )}
      {isActivated && contacts.length > 0 && (
        <SafetyCard>
          <View style={theme.style('py-2.5')}>
            <TapToCall emergencyContacts={contacts} />
          </View>
        </SafetyCard>
      )}
      {tools()}
    </>
  );
}
