/*
 * Finds functions that code on the UI thread calls although they aren't marked as worklets. Babel
 * goes over a file twice, once to note its worklets and imports and once to compile it as the
 * worklets plugin does. The test takes the names that each compiled worklet captures, keeps those
 * that it calls, and follows each through the imports to where it is declared. What is left is
 * reported as "file calls name".
 */
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { type NodePath, type PluginItem, transformSync, types } from '@babel/core';

const root = join(__dirname, '..');
const source = join(root, 'src-v2');
/** Their functions run on the UI thread too. */
const kits = /^react-native-(reanimated|worklets|gesture-handler)$/;

/** Names of this file's functions that say they may run on the UI thread, and where others come from. */
function namesIn(path: string) {
  const worklets = new Set<string>();
  const imports = new Map<string, string>();
  const read = (): PluginItem => ({
    visitor: {
      // Only named imports are noted. A default or namespace import is looked up like a name of
      // the file itself.
      ImportSpecifier({ node, parent }: NodePath<types.ImportSpecifier>) {
        imports.set(node.local.name, (parent as types.ImportDeclaration).source.value);
      },
      Directive({ node, parentPath }: NodePath<types.Directive>) {
        if (node.value.value !== 'worklet') return;
        // The directive lies in a block and the block in a function. A function declaration has
        // its own name, while for `const f = () => { 'worklet'; }` the name is that of the
        // variable around it.
        const { parent, node: work } = parentPath?.parentPath ?? {};
        if (types.isFunctionDeclaration(work) && work.id) worklets.add(work.id.name);
        if (types.isVariableDeclarator(parent) && types.isIdentifier(parent.id)) worklets.add(parent.id.name);
      },
    },
  });
  const options = { filename: path, configFile: false, babelrc: false, ast: false } as const;
  const parserOpts = { plugins: ['typescript', 'jsx'] as ('typescript' | 'jsx')[] };
  const text = readFileSync(path, 'utf8');
  // This run only fills the two maps, and its output is dropped.
  transformSync(text, { ...options, parserOpts, plugins: [read] });
  const compiled = transformSync(text, { ...options, parserOpts, plugins: ['react-native-worklets/plugin'] });
  return { worklets, imports, compiled: compiled?.code ?? '' };
}

/**
 * Keeps each file's names by path, as `isWorklet` asks for the same files again and again and each
 * answer costs two runs of Babel.
 */
const known = new Map<string, ReturnType<typeof namesIn>>();
function namesOf(path: string) {
  const names = known.get(path) ?? namesIn(path);
  known.set(path, names);
  return names;
}

/** Whether gestures or animations of a file run on the UI thread. `.runOnJS(true)` keeps a gesture off it. */
function hasWorklets(path: string) {
  const text = readFileSync(path, 'utf8');
  return (
    /react-native-(reanimated|gesture-handler)'|'worklet'/.test(text) && !text.includes('.runOnJS(true)')
  );
}

/**
 * Tests, type declarations and `.web` files are left out, here and as targets of imports.
 */
const files = readdirSync(source, { recursive: true, encoding: 'utf8' })
  .filter(file => /(?<!\.test|\.web|\.d)\.tsx?$/.test(file))
  .map(file => join(source, file));

/**
 * Follows an import from file to file until the name is declared or comes from one of the kits.
 * `@/` stands for `src-v2`, and other paths start at the importing file. A package that isn't a
 * kit matches no file, so its functions count as not allowed.
 */
function isWorklet(name: string, path: string): boolean {
  const { worklets, imports } = namesOf(path);
  const from = imports.get(name);
  if (from === undefined) return worklets.has(name);
  if (kits.test(from)) return true;
  const target = from.startsWith('@/') ? join(source, from.slice(2)) : join(dirname(path), from);
  const file = files.find(each => each === `${target}.ts` || each === `${target}.tsx`);
  return file !== undefined && isWorklet(name, file);
}

/** A compiled worklet: what it takes along from around it, and its body. */
const compiledWorklet = /^ {2}code: "function \w+\(.*?\{const\{(.+?)\}=this\.__closure;(.+)",$/gm;

test('what gestures and animations call may run on the UI thread, or a phone ends the app', () => {
  // Captured values that are only read don't matter: of `move,size` in a body with `move(size)`,
  // just `move` is checked. A method call such as `a.move(` doesn't count either.
  const wrong = files.filter(hasWorklets).flatMap(path =>
    [...namesOf(path).compiled.matchAll(compiledWorklet)].flatMap(([, around = '', body = '']) =>
      around
        .split(',')
        .filter(name => new RegExp(`(?<![.\\w$])${name.replaceAll('$', '\\$')}\\(`).test(body))
        .filter(name => !isWorklet(name, path))
        .map(name => `${relative(source, path)} calls ${name}`),
    ),
  );
  expect(wrong).toEqual([]);
});
