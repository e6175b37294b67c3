import { useEffect } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { countRailwayProblem } from './authorize';
import { DeviceChangePopUp } from './DeviceChangePopUp';
import {
  createSubwayPopUpState,
  dismissAllSubwayErrors,
  type SubwayPopUpState,
  selectSubwayPopUpState,
  setSubwayErrorVisible,
} from './railway-refusals';
import { railwayTexts as texts } from './railway-texts';
import { useDeviceChange } from './use-device-change';

interface RailwayPopUpsProps {
  /** The railway now knows this phone, and the booking can go on. */
  onHandsetMoved(): void;
  /** Offers other ways to travel, when the railway gives no reason that the rider could mend. */
  onMoreOptions?(): void;
}

/** Tells us of a refusal that the rider thinks wrong. */
function ReportButton({ problem }: { problem: string }) {
  const { isRunning, run } = useOneAtATime();
  const report = async () => {
    const { error } = await countRailwayProblem('uts_rider_report', problem);
    if (error) return tellFailure(texts.RailwayProblemNotReported);
    setSubwayErrorVisible(false);
    showToast(texts.RailwayProblemReported);
  };
  return (
    <Button
      type="link"
      size="md"
      textKey={texts.ReportRailwayProblem}
      testID="railway-report"
      isLoading={isRunning}
      onPress={() => run(report)}
    />
  );
}

function SubwayErrorPopUp({
  errorCategory,
  railwaysErrorMessage: said,
  onMoreOptions,
}: SubwayPopUpState & Pick<RailwayPopUpsProps, 'onMoreOptions'>) {
  const { popUpProps, buttonProps, railwaysErrorMessage } = createSubwayPopUpState(
    errorCategory,
    onMoreOptions,
    said,
  );
  const goOn = () => {
    dismissAllSubwayErrors();
    buttonProps.onPress?.();
  };
  return (
    <SheetFrame titleKey={popUpProps.title} testID="railway-refusal">
      <Text textWithoutTranslation={popUpProps.body} type="body-2" />
      {!!railwaysErrorMessage && (
        <Text textKey={texts.RailwaySays} args={[railwaysErrorMessage]} type="body-4" tone="muted" />
      )}
      <Button textKey={buttonProps.title} testID={buttonProps.testId} onPress={goOn} />
      <ReportButton problem={`${errorCategory}:${said ?? ''}`} />
    </SheetFrame>
  );
}

/** Shows why the railway refused a ticket. Every screen that sells train tickets holds one. */
export function RailwayPopUps({ onHandsetMoved, onMoreOptions }: RailwayPopUpsProps) {
  const refusal = useAppSelector(selectSubwayPopUpState);
  const isFocused = useIsInFront();
  // Held outside the sheet, so that a rider who closes it to look up the code can go on where they left off.
  const deviceChange = useDeviceChange(() => {
    dismissAllSubwayErrors();
    onHandsetMoved();
  });
  useEffect(() => dismissAllSubwayErrors, []);

  if (!refusal?.visible || !isFocused) return null;
  return (
    <ShownSheet onClose={() => setSubwayErrorVisible(false)}>
      {refusal.errorCategory === 'deviceChange' ? (
        <DeviceChangePopUp {...deviceChange} />
      ) : (
        <SubwayErrorPopUp {...refusal} onMoreOptions={onMoreOptions} />
      )}
    </ShownSheet>
  );
}
