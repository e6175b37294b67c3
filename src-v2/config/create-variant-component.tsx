import { type ComponentType, useEffect } from 'react';
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import type { AppConfig } from './editions/app-config';
import { selectAppConfig } from './selectors';

interface Slot<Props, Name extends string = string> {
  /** Names the slot in the log: "rideConfirmed.driverCard". */
  name: string;
  variants: Record<Name, ComponentType<Props>>;
  /** Which design the running edition wants. Several variants need this and a fallback. */
  select?: (config: AppConfig) => string;
  fallback?: NoInfer<Name>;
}

const logProblem = (slot: string, problem: string) =>
  logger.logError(`createVariantComponent[${slot}]: ${problem}`, 'VARIANT_COMPONENT');

interface ChosenVariantProps<Props> {
  slot: Required<Slot<Props>>;
  passedOn: Props;
}

function ChosenVariant<Props extends object>({ slot, passedOn }: ChosenVariantProps<Props>) {
  const { name, select, fallback } = slot;
  const variants: Partial<typeof slot.variants> = slot.variants;
  const selected = useAppSelector(state => select(selectAppConfig(state)));
  const isKnown = variants[selected] !== undefined;
  useEffect(() => {
    if (!isKnown) logProblem(name, `no component registered for variant "${selected}"`);
  });
  const Variant = variants[selected] ?? variants[fallback];
  return Variant ? <Variant {...passedOn} /> : null;
}

/** A place on a screen that has more than one design: shows the one that the running edition chooses. */
export function createVariantComponent<Props extends object, Name extends string>(
  declared: Slot<Props, Name>,
): ComponentType<Props> {
  const { name, variants, select, fallback } = declared;
  const [first = () => null, ...others] = Object.values<ComponentType<Props>>(variants);
  if (others.length === 0) return first;
  if (!select || !fallback) {
    logProblem(name, "'select' and 'fallback' are required when more than one variant is registered");
    return first;
  }
  const slot = { name, variants, select, fallback };
  return props => <ChosenVariant slot={slot} passedOn={props} />;
}
