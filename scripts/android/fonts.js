// Builds the app's fonts into the package. If they came later, texts would outgrow their measured room.
const { readFileSync } = require('node:fs');
const { join } = require('node:path');

const table = readFileSync(join(__dirname, '../../src-v2/design/styling/load-fonts.ts'), 'utf8');

/** The fonts of `load-fonts.ts` under the same names, as expo-font's plugin wants them. */
function builtInFonts() {
  const folderOf = Object.fromEntries(
    [...table.matchAll(/import \{ (\w+) \} from '(@expo-google-fonts\/.+?)'/g)].map(([, name, path]) => [
      name,
      path,
    ]),
  );
  return [...table.matchAll(/^ {2}'(.+)': (\w+),$/gm)].map(([, fontFamily, name]) => ({
    fontFamily,
    fontDefinitions: [{ path: `${folderOf[name]}/${name}.ttf`, weight: Number(/\d+/.exec(name)?.[0]) }],
  }));
}

module.exports = { builtInFonts };
