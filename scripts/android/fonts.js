// Builds the app's faces into the package. A face that came later would be wider than what the phone has measured.
const { readFileSync } = require('node:fs');
const { join } = require('node:path');

const table = readFileSync(join(__dirname, '../../src-v2/design/styling/load-fonts.ts'), 'utf8');

/** The faces of `load-fonts.ts` under the same names, as expo-font's plugin wants them. */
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
