/*
 * Takes its icon and title from the tab whose route it is rendered in, so the same component can
 * fill several tabs; on a route that belongs to no tab it shows nothing.
 */
import { useRoute } from '@react-navigation/native';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { mainTabs, tabOfRoute } from './main-tabs';

/** Stands in a tab whose screens are still being built. */
export function ComingSoon() {
  const tab = tabOfRoute(useRoute().name);
  if (!tab) return null;
  const { icon, textKey } = mainTabs[tab];
  return (
    <Screen isTab titleKey={textKey} background="page">
      <StateView icon={icon} titleKey="ComingSoon" descriptionKey="ComingSoonDescription" />
    </Screen>
  );
}
