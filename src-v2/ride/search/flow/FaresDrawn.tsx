import { useLayoutEffect, useState } from 'react';
import { markEstimatesRendered, markSearchStep } from '@/app/analytics/telemetry/search/search-journey';
import { SearchStep } from '@/app/analytics/telemetry/search/search-steps';

/** Stands before the fares of a search and tells how long they take to be drawn. It shows nothing. */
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
