import { setToken } from '@/app/rider/auth-slice';
import { onAction } from '@/app/store/device-writes';

let underWay = new Set<Promise<unknown>>();
onAction(setToken, () => {
  underWay = new Set();
});

/**
 * Notes a look-up that leads a search to its next stage. Until it ends, a search
 * begun on home still stands there.
 */
export async function searchStep<T>(step: Promise<T>): Promise<T> {
  underWay.add(step);
  try {
    return await step;
  } finally {
    underWay.delete(step);
  }
}

export const isSearchOnItsWay = () => underWay.size > 0;
