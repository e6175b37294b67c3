/*
 * Puts values of the wrong kind into the remote config for the city `atlantis`, and checks that
 * `configManager` still answers with a record or list wherever the built-in `default` entry has
 * one.
 */
import { isObject } from '@/api/codec/decoder';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { type CityConfigKey, defaultConfigs } from '../remote-defaults/default-configs';
import { configManager } from './config-manager';

const containerOf = (value: unknown) =>
  Array.isArray(value) ? 'list' : isObject(value) ? 'record' : 'plain';
/**
 * Fields that the pattern leaves null or undefined are skipped, as they name no container to keep.
 * The pattern `{ a: { x: 1 }, b: null }` gives `[['a', 'plain']]` against `{ a: 7 }`, but `[['a',
 * [['x', 'plain']]]]` against itself, so the loss shows.
 */
const containersIn = (pattern: unknown, value: unknown): unknown =>
  isObject(pattern) && isObject(value)
    ? Object.keys(pattern)
        .filter(field => pattern[field] !== undefined && pattern[field] !== null)
        .map(field => [field, containersIn(pattern[field], value[field])])
    : containerOf(value);

const tables = Object.entries(defaultConfigs).flatMap(([key, table]) =>
  isObject(table) && 'default' in table && table.default
    ? [[key as CityConfigKey, table.default] as const]
    : [],
);

test.each([[null], [7], ['text'], [[null]], [{}]])(
  'a city without a built-in entry keeps its records and lists when the remote value is %j',
  wrong => {
    for (const [key, pattern] of tables) {
      // Each wrong value is tried twice: as the city's whole entry, and in every top-level field.
      const inEachField = Object.fromEntries(
        Object.keys(isObject(pattern) ? pattern : {}).map(field => [field, wrong]),
      );
      for (const atlantis of [wrong, inEachField]) {
        remoteConfig.setText(key, JSON.stringify({ atlantis }));
        const value = configManager.getCityConfig(key, 'atlantis');
        expect([key, containersIn(pattern, value)]).toEqual([key, containersIn(pattern, pattern)]);
      }
    }
  },
);
