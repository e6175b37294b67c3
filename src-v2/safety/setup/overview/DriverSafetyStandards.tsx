/*
 * Lists the safety standards for drivers, one card for each row of a table. Five rows are fixed;
 * the one on the private number is added at the end, and only where chat and voice are both
 * available.
 */
import { View } from 'react-native';
import { isChatOffered } from '@/chat/start-chat';
import { Screen } from '@/design/screen/Screen';
import { tailwind } from '@/design/styling/utility-classes';
import { voice } from '@/platform/voice/voice';
import { DashCam, IdCheck, Lock, Training, VerifiedProfile, WomanIcon } from '../art/safety-icons';
import { Card } from '../cards/Card';
import { setupTexts } from '../setup-texts';
import { stageTexts as texts } from '../stages/stage-texts';
import { ActionItem } from './TrustedContactsHelp';

/**
 * Each row is read by position as icon, title and description, and as const keeps these places
 * typed apart. The title is also the React key, so no two rows may share one.
 */
const STANDARDS = [
  [VerifiedProfile, texts.VerifiedDrivers, texts.VerifiedDriversDescription],
  [IdCheck, texts.CheckedDocuments, texts.CheckedDocumentsDescription],
  [Training, texts.SafetyTraining, texts.SafetyTrainingDescription],
  [WomanIcon, texts.RespectForWomen, texts.RespectForWomenDescription],
  [DashCam, texts.DashCams, texts.DashCamsDescription],
] as const;
/**
 * It has the shape of a row above, so one map can draw both.
 */
const PRIVATE_NUMBER = [Lock, texts.PrivateNumber, texts.PrivateNumberDescription] as const;

/** Only a build with both services can promise them. */
const canReachDriverInApp = () => isChatOffered() && voice.isAvailable();

export const DriverSafetyStandards = ({ onBack }: { onBack(): void }) => (
  <Screen
    testID="driver-safety-standards"
    titleKey={setupTexts.DriverSafetyStandards}
    background="page"
    onBack={onBack}
  >
    <View style={tailwind.style('gap-3')}>
      {[...STANDARDS, ...(canReachDriverInApp() ? [PRIVATE_NUMBER] : [])].map(
        ([icon, title, description]) => (
          <Card key={title}>
            <ActionItem icon={icon} title={title} description={description} />
          </Card>
        ),
      )}
    </View>
  </Screen>
);
