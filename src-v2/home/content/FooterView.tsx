/*
 * Shows the line that closes the home screen, in one of two designs picked from the edition's
 * configuration. One design loads separately inside a boundary that hides it if it fails; the
 * other is drawn here directly. In the latter, a feature flag opens the lower block, and a
 * configured address adds a button there. Pressing that button logs an event, raises the
 * LIVE_STATS score in the scoring slice and then opens the address outside the app.
 */
import { View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { lazyPart } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import { openOutside } from '@/platform/links/incoming-links';
import { increaseScoreBy } from './scoring-slice';
import { HidingBoundary } from './section/SectionSlot';

/**
 * The press is logged and scored before the link is opened, so it counts even when opening fails.
 * A rejected promise ends in the log and the rider sees no message.
 */
function openLiveStats(address: string) {
  logEvent('LIVE_DASHBOARD_SELECTED');
  dispatch(increaseScoreBy({ component: 'LIVE_STATS', increment: 1 }));
  openOutside(address).catch(error => logger.error('The live statistics did not open:', error));
}

const FooterFerrox = lazyPart(async () => (await import('./FooterFerrox')).FooterFerrox);

/** Ends the home screen, in the edition's design. */
export function FooterView() {
  const { footer } = useAppSelector(selectAppConfig).uiConfig.homeScreenVariants;
  // Any value other than 'ferrox' falls back to the classic footer, and the code of FooterFerrox
  // is then not rendered.
  if (footer !== 'ferrox') return <FooterClassic />;
  return (
    <HidingBoundary name="footer">
      <FooterFerrox />
    </HidingBoundary>
  );
}

/** What the product stands for and, where the edition publishes them, its live figures. */
function FooterClassic() {
  const theme = useTheme();
  const { textConfig, constants } = useAppSelector(selectAppConfig);
  // The flag governs the whole block below the slogan, including its divider and the two closing
  // texts. The address governs the button alone, so with the flag on and no address the texts
  // still show.
  const hasDashboard = useAppSelector(state => selectNewFeatureFlags(state).enableLiveDashBoard);
  const address = constants.openDataDashboardLink;
  return (
    <View style={theme.style('items-center gap-6 px-5 pt-10 pb-14')}>
      <Text
        textKey="Bookandmoveanywhereinthecity"
        type="subhead-700"
        tone="muted"
        style={theme.style('text-center')}
      />
      {hasDashboard && (
        <>
          <View style={theme.style('self-stretch h-px bg-fill')} />
          {!!address && (
            <Button
              testID="home_footer_live_stats"
              type="secondary"
              size="md"
              textKey="CheckoutourLiveStats"
              onPress={() => openLiveStats(address)}
            />
          )}
          <View style={theme.style('items-center gap-1')}>
            <Text
              textKey={textConfig.homescreenFooterKey as AnyTextKey}
              args={[textConfig.appReadableName]}
              type="body-1"
            />
            <Text textKey={textConfig.beOpenchooseOpenKey as AnyTextKey} type="body-subtext" tone="muted" />
          </View>
        </>
      )}
    </View>
  );
}
