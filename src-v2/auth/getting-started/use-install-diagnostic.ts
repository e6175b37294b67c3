import { useEffect, useRef } from 'react';
import { quietly } from '@/app/async/quietly';
import { VERSION } from '@/app/http/request-headers';
import { afterFirstContentFrame } from '@/app/launch/first-frame';
import { showToast } from '@/design/toast/show-toast';
import type { UtmRecord } from './install-referrer';

const TAPS_TO_SHOW = 10;

/** Loaded after the first screen, which needs none of it. */
async function report() {
  await afterFirstContentFrame();
  return (await import('./install-referrer')).reportInstall();
}

/** Reports the installation, and shows what was reported to whoever taps the logo ten times. */
export function useInstallDiagnostic() {
  const utm = useRef<UtmRecord>(undefined);
  const taps = useRef(0);

  useEffect(() => {
    void quietly('The installation was not reported:', async () => {
      utm.current = await report();
    });
  }, []);

  const show = () => {
    const record = utm.current ? JSON.stringify(utm.current, null, 2) : 'No UTM Params';
    showToast('BundleVersionWithParams', { args: [VERSION || '--', record], durationMs: 'untilHidden' });
  };

  const handleLogoClick = () => {
    taps.current = (taps.current + 1) % TAPS_TO_SHOW;
    if (taps.current === 0) show();
  };

  return { show, handleLogoClick };
}
