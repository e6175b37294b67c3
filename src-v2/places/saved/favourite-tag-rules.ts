import type { TranslationArg } from '@/i18n/translation-args';

/** A place of kind "Favourite" is known by its own name, the others by their kind. */
export type FavouriteKind = 'Home' | 'Work' | 'Favourite';
export type FavouriteTagIssue = 'tag-taken' | 'name-too-long' | 'name-empty' | 'name-taken';

/** In UTF-16 code units. */
export const FAVOURITE_TAG_NAME_MAX_LENGTH = 30;

/** The tags, in lower case, that lists put before all others. */
export const priorityTags = ['home', 'work'] as const;

/** Home and work are recognised in any letter case. */
export function kindOfTag(tag: string): FavouriteKind {
  const lower = tag.toLowerCase();
  if (lower === 'home') return 'Home';
  return lower === 'work' ? 'Work' : 'Favourite';
}

/**
 * How the rider reads a saved place's tag: home and work in their language, any other name as they wrote it.
 */
export function tagAsArg(tag: string): TranslationArg {
  const kind = kindOfTag(tag);
  return kind === 'Favourite' ? tag : { type: 'TRANSLATION', key: kind };
}

const normaliseFavouriteTagName = (name = '') => name.trim().replace(/\s+/g, ' ');

/** The name as it is saved. Half an emoji at its end goes, since it could not be put into an address. */
export const sanitizeFavouriteTagName = (name = '') =>
  normaliseFavouriteTagName(name)
    .slice(0, FAVOURITE_TAG_NAME_MAX_LENGTH)
    .replace(/[\uD800-\uDBFF]$/, '')
    .trimEnd();

export const isFavouriteTagNameAtLimit = (name = '') => name.length >= FAVOURITE_TAG_NAME_MAX_LENGTH;
const isFavouriteTagNameTooLong = (name = '') => name.length > FAVOURITE_TAG_NAME_MAX_LENGTH;
const isFavouriteTagNameEmpty = (name = '') => normaliseFavouriteTagName(name) === '';

/** The tags that a place may not take; the one that is being edited may keep its own. */
export const getConflictingFavouriteTags = (taken: readonly string[], editedTag?: string) =>
  taken.filter(tag => tag !== editedTag);

/** The tag under which the backend keeps a place of this kind and name. */
export const resolveFavouriteApiTag = ({
  tag,
  locationName,
}: {
  tag: FavouriteKind;
  locationName?: string;
}) => (tag === 'Favourite' ? sanitizeFavouriteTagName(locationName) : tag);

export function getFavouriteTagIssue(
  kind: FavouriteKind,
  name: string | undefined,
  taken: readonly string[],
): FavouriteTagIssue | undefined {
  if (kind !== 'Favourite') return taken.map(kindOfTag).includes(kind) ? 'tag-taken' : undefined;
  if (isFavouriteTagNameTooLong(name)) return 'name-too-long';
  if (isFavouriteTagNameEmpty(name)) return 'name-empty';
  const wanted = normaliseFavouriteTagName(name);
  // A place called "Work" becomes the work place.
  const wantedKind = kindOfTag(wanted);
  const isKindTaken = wantedKind !== 'Favourite' && taken.map(kindOfTag).includes(wantedKind);
  return isKindTaken || taken.includes(wanted) ? 'name-taken' : undefined;
}

/** Whether a place can't have this kind or name, however it is shortened. */
export const isFavouriteTagUnavailable = (...wanted: Parameters<typeof getFavouriteTagIssue>) =>
  (getFavouriteTagIssue(...wanted) ?? 'name-too-long') !== 'name-too-long';
