import { useEffect, useRef } from 'react';
import { VERSION } from '@/app/http/request-headers';
import { showToast } from '@/design/toast/show-toast';
import { reportInstall, type UtmRecord } from './install-referrer';

const TAPS_TO_SHOW = 10;

/** Reports the installation, and shows what was reported to whoever taps the logo ten times. */
export function useInstallDiagnostic() {
  const utm = useRef<UtmRecord>(undefined);
  const taps = useRef(0);

  useEffect(() => {
    void reportInstall().then(record => {
      utm.current = record;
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
