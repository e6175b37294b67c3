import { freshRun, nextRun } from '@/testing/evenings/app-run';
import { travelUntil } from '@/testing/ways/live-journey-way';

jest.setTimeout(240_000);

test.each([
  ['the same phone', false],
  ['a new phone', true],
])(
  'when the app starts on %s, it leads to the journey that the rider is in the middle of',
  async (_, isNewPhone) => {
    const before = await freshRun();
    await before.renderApp();
    await before.settled(Promise.resolve(before.turn('openStory', 'live-metro', 'velkaRombu')));
    await before.rider.press('start-journey-button');
    await travelUntil(/^Get off at Majestic in/)(before.rider);

    const { rider, ...app } = await nextRun(before, { isNewPhone });
    const openTab = (tab: string) => rider.press(`tab-${tab}`);
    expect(await app.missedUnderWay({ ...rider, openTab })).toEqual([]);
    await app.eventually(() => expect(app.turn('unbalanced')).toEqual([]));
  },
);
