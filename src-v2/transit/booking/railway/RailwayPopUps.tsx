import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { useTranslate } from '@/i18n/translate';
import { countRailwayProblem } from './authorize';
import { DeviceChangePopUp } from './DeviceChangePopUp';
import {
  dismissAllSubwayErrors,
  type SubwayPopUpState,
  selectSubwayPopUpState,
  setSubwayErrorVisible,
  subwayErrorConfigs,
} from './railway-refusals';
import { railwayTexts as texts } from './railway-texts';
import { useDeviceChange } from './use-device-change';

interface RailwayPopUpsProps {
  /** The railway now knows this phone, and the booking can go on. */
  onHandsetMoved(): void;
  /** Offers other ways to travel, when the railway gives no reason that the rider could mend. */
  onMoreOptions?(): void;
}

function SubwayErrorPopUp({
  errorCategory,
  railwaysErrorMessage: said,
  onMoreOptions,
}: SubwayPopUpState & Pick<RailwayPopUpsProps, 'onMoreOptions'>) {
  const t = useTranslate();
  const reporting = useOneAtATime();
  const config = subwayErrorConfigs[errorCategory];
  const { buttonTitle, testId, onPress } =
    errorCategory === 'unknownError' && onMoreOptions
      ? { buttonTitle: texts.MoreOptions, testId: 'unknow-error-more-options', onPress: onMoreOptions }
      : config;

  const report = async () => {
    const { error } = await countRailwayProblem('uts_rider_report', `${errorCategory}:${said ?? ''}`);
    if (error) return tellFailure(texts.RailwayProblemNotReported);
    setSubwayErrorVisible(false);
    showToast(texts.RailwayProblemReported);
  };
  const goOn = () => {
    dismissAllSubwayErrors();
    onPress?.();
  };
  return (
    <SheetFrame titleKey={texts.TrainBookingUnavailable} testID="railway-refusal">
      <Text textWithoutTranslation={(config.message === 'asBody' && said) || t(config.body)} type="body-2" />
      {config.message === 'belowBody' && !!said && (
        <Text textKey={texts.RailwaySays} args={[said]} type="body-4" tone="muted" />
      )}
      <Button textKey={buttonTitle} testID={testId} eventName={testId} onPress={goOn} />
      <Button
        type="link"
        size="md"
        textKey={texts.ReportRailwayProblem}
        testID="railway-report"
        eventName="railway-report"
        isLoading={reporting.isRunning}
        onPress={() => reporting.run(report)}
      />
    </SheetFrame>
  );
}

/** Shows why the railway refused a ticket. Every screen that sells train tickets holds one. */
export function RailwayPopUps({ onHandsetMoved, onMoreOptions }: RailwayPopUpsProps) {
  const refusal = useAppSelector(selectSubwayPopUpState);
  const isFocused = useIsFocused();
  // Held here, so that a rider who closes the sheet to look the code up finds it as they left it.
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
