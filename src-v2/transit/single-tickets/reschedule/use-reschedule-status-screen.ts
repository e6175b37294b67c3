import { FadeIn, FadeInDown, ZoomIn } from 'react-native-reanimated';
import { useIsFrontHeld } from '@/app/routes/hold-front';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { rescheduleTexts as texts } from './reschedule-texts';
import type { RescheduleStatus } from './use-frfs-reschedule';

export interface RescheduleStatusScreenProps {
  status: RescheduleStatus;
  /** The backend's reason, or that nobody knows yet whether the ticket has moved. */
  errorMessage?: string;
  onExit(): void;
}

interface Settled {
  background: readonly [string, string];
  titleKey: DefinedTextKey;
}

const settledForms: Partial<Record<RescheduleStatus, Settled>> = {
  success: { background: ['#0F7A3D', '#0A4F29'], titleKey: texts.RescheduleSuccessful },
  failed: { background: ['#A32020', '#5C1212'], titleKey: texts.RescheduleFailed },
};

/** What covers the screen while a ticket moves, and what the device's back button does meanwhile. */
export function useRescheduleStatusScreen({ status, errorMessage, onExit }: RescheduleStatusScreenProps) {
  const isLoading = status === 'loading';
  // Else an SOS would count down behind it, out of reach.
  const isFrontHeld = useIsFrontHeld();
  return {
    visible: status !== 'idle' && !isFrontHeld,
    isLoading,
    isFailed: status === 'failed',
    settled: settledForms[status],
    onHardwareBackPress() {
      // The backend goes on, so leaving early would only hide how it ends.
      if (!isLoading || errorMessage) onExit();
    },
    entrances: { picture: isLoading ? FadeIn : ZoomIn.duration(350), text: FadeInDown.delay(150) },
  };
}
