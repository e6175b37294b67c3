import { useLayoutEffect, useState } from 'react';
import { markEstimatesRendered, markSearchStep } from '@/app/analytics/telemetry/search/search-journey';
import { SearchStep } from '@/app/analytics/telemetry/search/search-steps';

/** Measures how long the fares of a search take to be drawn. Has to stand before them, and shows nothing. */
export function FaresDrawn({ searchId, estimateCount }: { searchId: string; estimateCount: number }) {
  useState(() => markSearchStep(SearchStep.RenderStarted));
  // biome-ignore lint/correctness/useExhaustiveDependencies: the first fares count, however many follow
  useLayoutEffect(() => {
    markSearchStep(SearchStep.RenderCommitted);
    const frame = requestAnimationFrame(() => markEstimatesRendered({ searchId, estimateCount }));
    return () => cancelAnimationFrame(frame);
  }, []);
  return null;
}
