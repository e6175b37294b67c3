/*
 * Keeps the starting values in step with what depends on them: the JSON file for import,
 * Firebase's limit on descriptions, the app's own schemas and the documentation. A change to
 * `startingValues` usually needs the file written anew, and a new setting in an edition's layer
 * needs a line in docs/editions.md.
 */
import { readFileSync } from 'node:fs';
import type { AppConfigLayer } from '../editions/app-config';
import { deepMerge } from '../remote/deep-merge';
import { defaultConfigs } from '../remote-defaults/default-configs';
import { ConfigsSchema } from '../schema/configs-schema';
import template from './remote-config-template.json';
import { remoteConfigTemplate, startingValues } from './starting-values';

test('the file that operators import is up to date: node scripts/write-starting-values.mjs', () => {
  expect(template).toEqual(remoteConfigTemplate());
});

test.each(Object.entries(startingValues))(
  '%s is taken by Firebase and by the app',
  (key, { about, value }) => {
    expect(about.length).toBeLessThanOrEqual(100);
    const name = key as keyof typeof startingValues;
    // Other values may be partial, so they are laid over the defaults before the schema judges
    // them. The system config is judged as it stands.
    const whole = name === 'app_system_config' ? value : deepMerge(defaultConfigs[name], value);
    expect(ConfigsSchema[name].problemOf(whole)).toBeUndefined();
  },
);

test('the documentation has a line on each setting of an edition', () => {
  const documented = readFileSync('docs/editions.md', 'utf8');
  const byEdition = startingValues.app_system_config?.value as Record<string, Record<string, AppConfigLayer>>;
  const layers = Object.values(byEdition).flatMap(cities => Object.values(cities));
  // `adsConfig` is taken out, so its settings need no line.
  const settings = layers.flatMap(({ adsConfig, ...sections }) =>
    Object.values(sections).flatMap(Object.keys),
  );
  expect(settings.filter(name => !documented.includes(`\`${name}\``))).toEqual([]);
});
