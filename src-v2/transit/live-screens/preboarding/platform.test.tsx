/*
 * Checks with test time how long a departed train stays on top of the platform's stack.
 */
import { cleanupAsync, screen } from '@testing-library/react-native/pure';
import { serverNow } from '@/app/time/each-second';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { InStationBackground } from './InStationBackground';

beforeEach(freshApp);
afterEach(cleanupAsync);

test.each([
  ['Metro', 120],
  ['Subway', 45],
] as const)(
  'on the platform, a %s may be %i seconds late before the next one takes its place',
  async (mode, seconds) => {
    // Departures are 60, 600 and 1200 seconds away, far enough apart that only the first can read
    // 'Now'.
    const times = [60, 600, 1200].map(left => ({ id: `${left}`, time: serverNow() + left * 1000 }));
    renderInApp(
      <InStationBackground
        mode={mode}
        times={times}
        platformNo="1"
        lineHex={undefined}
        towards="Whitefield"
        sourceStationName="MG Road"
        isTransitLeg={false}
        currentLegMetroLineColor={undefined}
        onPressShowTimetable={jest.fn()}
        onPressCheckIn={jest.fn()}
      />,
    );
    // For a metro 58 + 120 makes 178 seconds, two short of the end at 60 + 120. Four more give
    // 182, two past it.
    await pass(58_000 + seconds * 1000);
    expect(screen.queryByText('Now')).not.toBeNull();
    await pass(4000);
    expect(screen.queryByText('Now')).toBeNull();
  },
);
