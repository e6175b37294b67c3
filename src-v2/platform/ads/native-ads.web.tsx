/*
 * Shows banners in a page through Google's publisher script, which the first banner brings in and
 * later ones share. A banner defines a slot on its own div, waits until the slot has been
 * rendered, and tells its owner the size or the failure. When the banner goes, or its unit or
 * sizes change, the slot is destroyed. Whether ads are available depends on the build's account
 * alone, not on the script.
 */
import { useEffect, useEffectEvent, useId } from 'react';
import { buildSetting } from '../settings/build-settings';
import { type AdNetwork, type BannerProps, noAdNetwork } from './ad-network';

interface Slot {
  addService(service: Ads): Slot;
}
interface SlotEvent {
  slot: Slot;
  isEmpty: boolean;
  size?: [width: number, height: number] | string | null;
}
interface Ads {
  setPrivacySettings(settings: { nonPersonalizedAds: boolean }): void;
  addEventListener(name: 'slotRenderEnded', listener: (event: SlotEvent) => void): void;
  removeEventListener(name: 'slotRenderEnded', listener: (event: SlotEvent) => void): void;
}
/** The network's own script for pages. Commands wait in a list until it has loaded. */
interface PageKit {
  cmd: { push(command: () => void): void };
  pubads(): Ads;
  defineSlot(path: string, sizes: ([number, number] | 'fluid')[], id: string): Slot | null;
  enableServices(): void;
  display(id: string): void;
  destroySlots(slots: Slot[]): void;
}

const SCRIPT = 'https://securepubads.g.doubleclick.net/tag/js/gpt.js';

const page = globalThis as { googletag?: PageKit };
let loading: Promise<PageKit> | undefined;

/** A script that didn't load is asked for again by the next banner. */
function loadKit(): Promise<PageKit> {
  // The promise is kept, so banners that appear together wait for one script, and the privacy
  // setting is made once, before a slot is defined.
  loading ??= new Promise<PageKit>((resolve, reject) => {
    const script = document.createElement('script');
    script.async = true;
    script.src = SCRIPT;
    script.onerror = () => {
      loading = undefined;
      script.remove();
      reject(new Error('The ad script did not load'));
    };
    script.onload = () => {
      const kit = page.googletag as PageKit;
      kit.cmd.push(() => {
        kit.pubads().setPrivacySettings({ nonPersonalizedAds: true });
        kit.enableServices();
        resolve(kit);
      });
    };
    document.head.append(script);
  });
  return loading;
}

function toSize(size: string): [number, number] | 'fluid' {
  // "343x108" gives [343, 108]. "FLUID" gives NaN and no height, and so becomes 'fluid'.
  const [width, height] = size.split('x').map(Number);
  return width && height ? [width, height] : 'fluid';
}

function GAMBannerAd({ unitId, sizes, onAdLoaded, onAdFailedToLoad }: BannerProps) {
  const id = `ad${useId().replace(/\W/g, '')}`;
  // Joined to one string, because an equal list made anew at each render would run the effect
  // again and throw the ad away.
  const sizeList = sizes.join();
  const loaded = useEffectEvent(onAdLoaded);
  const failed = useEffectEvent(onAdFailedToLoad);

  useEffect(() => {
    let close: (() => void) | undefined;
    let isWanted = true;
    const show = (kit: PageKit) => {
      // The banner may have gone while the script was loading; a slot defined now would have no
      // one to destroy it.
      if (!isWanted) return;
      const slot = kit.defineSlot(unitId, sizeList.split(',').map(toSize), id);
      if (!slot) return failed({ message: `The ad unit ${unitId} was refused` });
      const follow = (event: SlotEvent) => {
        // The event comes for the page's other slots too.
        if (event.slot !== slot) return;
        if (event.isEmpty) return failed({ message: 'No fill' });
        // A size that isn't a pair of numbers is told as 0 by 0.
        const [width, height] = Array.isArray(event.size) ? event.size : [0, 0];
        loaded({ width, height });
      };
      // Listening begins before display, so that the end of the rendering isn't missed.
      kit.pubads().addEventListener('slotRenderEnded', follow);
      slot.addService(kit.pubads());
      kit.display(id);
      close = () => {
        kit.pubads().removeEventListener('slotRenderEnded', follow);
        kit.destroySlots([slot]);
      };
    };
    loadKit().then(show, (error: Error) => isWanted && failed(error));
    return () => {
      isWanted = false;
      // There is nothing to close when the script hasn't loaded yet or the unit was refused.
      close?.();
    };
  }, [unitId, sizeList, id]);

  return <div id={id} />;
}

/**
 * In the browser, banners come through the network's page script. It has no ads that the app lays out itself.
 */
export const nativeAds: AdNetwork = {
  ...noAdNetwork,
  isGoogleAdsAvailable: () => buildSetting('AD_MANAGER_CODE') !== '',
  GAMBannerAd,
};
