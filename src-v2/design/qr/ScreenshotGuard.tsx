import { type ReactNode, useEffect } from 'react';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { holdCaptureBlock } from '@/platform/display/capture-block';

/** Keeps a ticket or a pass out of screenshots while its screen is in front. */
export function ScreenshotGuard({ children }: { children: ReactNode }) {
  const isInFront = useIsInFront();
  useEffect(() => (isInFront ? holdCaptureBlock() : undefined), [isInFront]);
  return children;
}
