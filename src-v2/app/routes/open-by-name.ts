import { fieldsOf } from '@/api/codec/decoder';
import { logger } from '../log/logger';
import { navigate, popTo } from './navigate';
import type { ScreenTarget } from './screen-params';
import { declarationOf } from './screen-registry';

/** A screen as configuration, links and notifications name it. */
export interface NamedScreen {
  screen: string;
  /** For a group of screens `{ screen, params }` again, which names one of the group. */
  params?: unknown;
  /** Goes back to the screen where it is open already. */
  pop?: boolean;
}

function refuse(screen: string, reason: string) {
  logger.error(`[openByName] "${screen}" was not opened: ${reason}`);
  return false;
}

/** The one entry for names and parameters that the type check hasn't seen. False when nothing opens. */
export function openByName({ screen, params, pop }: NamedScreen): boolean {
  const declared = declarationOf(screen);
  if (!declared) return refuse(screen, 'there is no such screen');
  const { outsideParams } = declared;
  if (outsideParams === false) return refuse(screen, 'only the app itself opens it');

  const inner = fieldsOf(params);
  if ('sameAs' in declared && typeof inner.screen === 'string') {
    return openByName({ screen: inner.screen, params: inner.params, pop });
  }
  const decoded = outsideParams?.(params ?? {});
  if (decoded && !decoded.ok) return refuse(screen, decoded.reason);
  (pop ? popTo : navigate)(...([screen, decoded?.value] as ScreenTarget));
  return true;
}
