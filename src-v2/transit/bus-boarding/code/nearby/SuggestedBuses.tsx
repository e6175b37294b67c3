/*
 * Chooses which codes to offer as chips: the configured tourist fleet in the Zaza flow, else the
 * buses found around the rider. Either way a tapped code goes straight to `onChoose`.
 */
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { codeTexts as texts } from '../code-texts';
import { CodeChips } from './CodeChips';
import { useSuggestedBusData } from './use-suggested-bus-data';

interface SuggestedBusesProps {
  isZazaBusFlow?: boolean;
  onChoose(code: string): void;
}

/** The codes of the buses around the rider, or of the tourist buses. */
export function SuggestedBuses({ isZazaBusFlow, onChoose }: SuggestedBusesProps) {
  const isInFront = useIsInFront();
  const { uiConfig } = useAppSelector(selectAppConfig);
  const { showNearbyBusInOtpFlow } = useAppSelector(selectNewFeatureFlags);
  // Hooks must run on every render, so this one is called in the Zaza flow too, where the flag
  // merely keeps it from polling.
  const nearby = useSuggestedBusData(showNearbyBusInOtpFlow && isInFront && !isZazaBusFlow);
  return isZazaBusFlow ? (
    <CodeChips titleKey={texts.TouristBuses} codes={uiConfig.zazaFleetNumbers} onChoose={onChoose} />
  ) : (
    <CodeChips titleKey={texts.BusesHere} codes={nearby.map(bus => bus.busNumber)} onChoose={onChoose} />
  );
}
