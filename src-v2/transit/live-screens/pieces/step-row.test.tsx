/*
 * Checks which parts of the current step are polite live regions. The heading must be one in both
 * cases; the line below must be one for a bus stop coming up, but not for a walk's distance.
 */
import { cleanupAsync, screen } from '@testing-library/react-native/pure';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import type { OverviewUITransitType } from '../../live/engine/props/overview-props';
import { StepRow } from './StepRow';

// The pure entry of the testing library doesn't clean up by itself, so each rendered tree is
// removed here.
afterEach(cleanupAsync);

// The patterns must match the detail line alone, since getByText throws when it finds two.
test.each([
  ['not each metre of a walk', { type: 'WALK', transitMode: 'WALK', distance: 426 }, /426 m/, undefined],
  [
    'where to get off',
    { type: 'BUS', transitMode: 'BUS', NoOfStops: 1, state: 'RIDECLOSETODESTINATION' },
    /next/,
    'polite',
  ],
])('a screen reader says %s', (_, step, line, live) => {
  freshApp();
  renderInApp(<StepRow isCurrent step={{ place: 'Majestic', time: 6, ...step } as OverviewUITransitType} />);
  expect(screen.getByText(/Majestic/).props.accessibilityLiveRegion).toBe('polite');
  expect(screen.getByText(line).props.accessibilityLiveRegion).toBe(live);
});
