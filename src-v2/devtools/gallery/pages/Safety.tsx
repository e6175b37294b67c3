/*
 * Shows the toll alert, a banner for each entry of a merged table, and a share selector that is
 * given a value but no change handler. The press and close handlers are empty.
 */
import { RideChecksType } from '@/app/session/session-enums';
import { Banner } from '@/ride/safety/checks/banners/Banner';
import type { AnyBannerId } from '@/ride/safety/checks/banners/banner-accessibility';
import {
  bannerRegistry,
  nonAcBannerConfig,
  tollNotIncludedBannerConfig,
} from '@/ride/safety/checks/banners/banner-configs';
import { SafetyAlertModal } from '@/ride/safety/checks/SafetyAlertModal';
import { ShareOptionSelector } from '@/safety/setup/contacts/TrustedContactsList';
import { Specimens } from '../Specimens';

/**
 * The registry is spread first, so an added entry would win over one of the same name.
 * `Object.entries` turns the ids into plain strings, hence the cast where each banner is drawn.
 */
const banners = Object.entries({
  ...bannerRegistry,
  tollNotIncludedBanner: tollNotIncludedBannerConfig,
  nonAcBanner: nonAcBannerConfig,
});

export const Safety = () => (
  <>
    <Specimens title="The alert for a toll that is paid apart">
      <SafetyAlertModal kind={RideChecksType.TollExcluded} bookingId="" onClose={() => undefined} />
    </Specimens>
    <Specimens title="Ride checks">
      {banners.map(([id, config]) => (
        <Banner key={id} bannerId={id as AnyBannerId} config={config} onPress={() => undefined} />
      ))}
    </Specimens>
    <Specimens title="A contact's share option, to read only">
      <ShareOptionSelector value="NEVER_SHARE" />
    </Specimens>
  </>
);
