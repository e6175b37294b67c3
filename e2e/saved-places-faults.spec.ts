/*
 * For each way to change a saved place and each kind of fault there is one test, which fails the
 * calls of that change one at a time. A round prepares the change, arms the fault, presses the
 * last button, presses again if an error is due, and compares the backend's tags with the expected
 * ones. The reload that ends a round also sets up the next, so the order of the rounds matters.
 */
import { expect, type Page } from '@playwright/test';
import { faults } from '../src-v2/testing/ways/way';
import { test } from './kit/kept-page';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

const press = (page: Page, id: string) => page.getByTestId(id).click();

async function findAndName(page: Page, search: string) {
  await page.getByTestId('favourite-search').fill(search);
  await expect(page.getByTestId('place-result-0')).toContainText(search);
  await press(page, 'place-result-0');
  await press(page, 'favourites-confirm-button');
}

const POST = 'POST /savedLocation';
const DELETE = 'DELETE /savedLocation/:tag';
const LIST = 'GET /savedLocation/list';

/** Each change up to its last press, the calls it makes, and the tags that are saved in the end. */
const changes = {
  add: {
    calls: [POST, LIST],
    // It stops short of the last press, so that the fault can be armed in between.
    async prepare(page: Page) {
      await press(page, 'add-location-card-other');
      await findAndName(page, 'Jayanagar');
      await page.getByTestId('favourite-name').fill('Gym');
    },
    typed: 'Gym',
    tags: ['Gym', 'Home', 'Morning run', 'Work'],
  },
  rename: {
    calls: [DELETE, POST, LIST],
    async prepare(page: Page) {
      await press(page, 'favourite-Morning run');
      await page.getByTestId('favourite-name').fill('Park');
    },
    typed: 'Park',
    tags: ['Home', 'Park', 'Work'],
  },
  move: {
    calls: [DELETE, POST, LIST],
    // Only the location changes, so the tags end as they began. This case shows that the place is
    // neither lost nor doubled.
    async prepare(page: Page) {
      await press(page, 'favourite-Morning run');
      await press(page, 'favourite-location-pressable');
      await press(page, 'favourites-locate-on-map-button');
      await findAndName(page, 'Jayanagar');
    },
    typed: 'Morning run',
    tags: ['Home', 'Morning run', 'Work'],
  },
  delete: {
    calls: [DELETE, LIST],
    async prepare(page: Page) {
      await press(page, 'favourite-Morning run-actions');
      await press(page, 'favourite-Morning run-delete');
    },
    typed: undefined,
    tags: ['Home', 'Work'],
  },
};

/**
 * Sorted, because the expected tags are written in alphabetical order and are compared place by
 * place.
 */
const backendTags = async (page: Page) =>
  ((await turn(page, 'savedPlaces')) as { tag: string }[]).map(({ tag }) => tag).sort();

for (const [name, { calls, prepare, typed, tags }] of Object.entries(changes)) {
  for (const fault of faults) {
    test(`no saved place is lost: ${name} with ${fault}`, async ({ page }) => {
      for (const call of calls) {
        await test.step(call, async () => {
          // The app has just been reloaded after the call before, so it needn't start once more.
          await (call === calls[0] ? startStory(page, 'favourites') : turn(page, 'openStory', 'favourites'));
          await prepare(page);
          // Armed only now, the fault can't be used up by a call that opening the list or
          // preparing the change makes.
          await turn(page, 'failNext', call, fault);
          const button = typed ? 'favourites-save-button' : 'delete-confirm-button';
          await press(page, button);

          // After an answer that can't be read, the list tells that the backend has done it.
          const hasFailed = call === (typed ? POST : DELETE) && fault !== 'garbled';
          // Renaming with a failed DELETE gives false here, since only a failed POST counts when a
          // name was typed. No message is awaited then, and the tags must still come out as Home,
          // Park and Work.
          if (hasFailed) {
            await expect(page.getByText(/The place couldn’t be/)).toBeVisible();
            if (typed) {
              await expect(page.getByTestId('favourite-name')).toHaveValue(typed);
              // For a rename or a move this is the old place, which has to survive until the new
              // one is saved.
              expect(await backendTags(page)).toContain('Morning run');
            } else await prepare(page);
            await press(page, button);
          }
          await expect(page.getByTestId(button)).toBeHidden();
          // The form may close before the backend has caught up, so the tags are polled and not
          // read once.
          await expect.poll(() => backendTags(page)).toEqual(tags);

          await page.reload();
          // The count comes first because the search by tag alone wouldn't notice a place too
          // many.
          await expect(page.getByTestId(/^saved-place-/)).toHaveCount(tags.length);
          for (const tag of tags) await expect(page.getByTestId(`saved-place-${tag}`)).toBeAttached();
        });
      }
    });
  }
}
