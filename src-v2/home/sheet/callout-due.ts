import { selectUserProfile } from '@/app/rider/user-selectors';
import { selectGreetedUser } from '@/app/session/session-selectors';
import type { AppState } from '@/app/store/store';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { selectHomeCard } from '../offers/home-card-slice';

/**
 * Whether the sheet's handle greets the rider: once, and only where neither the
 * map, the sheet nor its card does.
 */
export function selectIsCalloutDue(state: AppState, windowHeight: number): boolean {
  const { homeScreenVariants, showPromoCardGreeting } = selectAppConfig(state).uiConfig;
  const isGreetedBelow = selectHomeCard(state, windowHeight)
    ? showPromoCardGreeting
    : homeScreenVariants.greetingHeader;
  const isGreetedAbove = selectNewFeatureFlags(state).enableGreeting;
  return (
    !!selectUserProfile(state)?.firstName && !selectGreetedUser(state) && !isGreetedAbove && !isGreetedBelow
  );
}
