import type { NewFeatureFlags } from '@/config/remote-defaults/new-feature-flags';

/** How a ride between two stops is sold: "frfs" as one ticket, else as a journey. */
export function resolveTransitBookingFlow(
  flags: Pick<NewFeatureFlags, 'transitBookingFlow'> | undefined,
  vehicleType: string | undefined,
) {
  const flows: Partial<Record<string, string>> = flags?.transitBookingFlow ?? {};
  return flows[vehicleType ?? ''] ?? 'multimodal';
}
