/*
 * Compares the theme that is worked out table by table with the one Tailwind's own resolver builds
 * from the same config.
 */
import { colors } from '../tokens/colors';
import { fontFamilies } from './font-families';
import resolveConfig from './resolve-config';

const { default: tailwinds } = jest.requireActual('tailwindcss/lib/public/resolve-config');

test('each table of a theme holds what Tailwind itself puts into it', () => {
  const config = {
    content: ['none'],
    theme: { extend: { colors, fontFamily: fontFamilies } },
    plugins: [{ handler: () => undefined }],
  };
  const own = resolveConfig(config);
  const { theme, plugins } = tailwinds(config);
  expect(Object.keys(own.theme).sort()).toEqual(Object.keys(theme).sort());
  // The spread calls every getter, so each table is really worked out before the comparison.
  expect({ ...own.theme }).toEqual(theme);
  expect(own.plugins).toEqual(plugins);
});
