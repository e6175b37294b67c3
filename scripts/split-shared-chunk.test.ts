/** @jest-environment node */
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { runInNewContext } from 'node:vm';

type Script = Pick<HTMLScriptElement, 'src'> & { onload(): void };

const JS = '/_expo/static/js/web';
/**
 * Makes modules 4, 5 and 6 longer than 70,000 characters each, while module 3 and the screens stay
 * tiny.
 */
const FILLING = `/*${'x'.repeat(70_000)}*/`;

/** Two screens: the home needs a map, the ticket a code, both a button, and the first page a text. */
const chunks = {
  index: `__d(function(g,r,i,a,m,e,d){r(d[0]);g.open=()=>[r(d[3])(d[1],d.paths),r(d[3])(d[2],d.paths)]},0,{"0":1,"1":2,"2":3,"3":9,"paths":{"2":"${JS}/home-0a.js"}});
__r(0);`,
  home: '__d(function(g,r,i,a,m,e,d){r(d[0]);r(d[1]);r(d[2])},2,[1,4,5]);',
  __common: `__d(function(g,r,i,a,m,e,d){r(d[0]);r(d[1])},3,[4,6]);
__d(function(g,r,i,a,m,e,d){${FILLING}},4,[]);
__d(function(g,r,i,a,m,e,d){${FILLING}},5,[]);
__d(function(g,r,i,a,m,e,d){
${FILLING}},6,[]);`,
};

test('a screen loads the files it needs, and no other screen’s', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'export-'));
  // `JS` begins with a slash, but `join` still puts it below the temporary folder. The loader's
  // absolute `src` paths are found the same way.
  mkdirSync(join(folder, JS), { recursive: true });
  for (const [name, code] of Object.entries(chunks)) writeFileSync(join(folder, JS, `${name}-0a.js`), code);
  const page = join(folder, 'index.html');
  const tag = (name: string) => `<script src="${JS}/${name}-0a.js" defer></script>`;
  writeFileSync(page, tag('__common') + tag('index'));

  // With `-e` there is no script path, so the page is `process.argv[1]`. The relative import
  // starts at the working directory, which has to be the project's root.
  const split = `import('./scripts/split-shared-chunk.mjs').then(m => m.splitSharedChunk(process.argv[1]))`;
  execFileSync(process.execPath, ['-e', split, page]);

  const [, loader = ''] = /<script>(.*?)<\/script>/s.exec(readFileSync(page, 'utf8')) ?? [];
  const defined = new Set<number>();
  // Stands in for the browser: a script that is appended runs at once in the shared context, then
  // reports that it has loaded.
  const run = ({ src, onload }: Script) => {
    runInNewContext(readFileSync(join(folder, src), 'utf8'), context);
    onload();
  };
  const context = {
    // Only notes the id and never runs the module, so `defined` shows which files were loaded.
    __d: (_: unknown, id: number) => defined.add(id),
    __r: { importAll: () => [...defined].sort() },
    document: { createElement: () => ({}), head: { append: (script: Script) => run(script) } },
    // Gives nothing by itself, so the ids expected below can only come once the loader has put its
    // own function here.
    __import: async (_id: number): Promise<unknown> => undefined,
  };
  runInNewContext(loader, context);

  // Each import gives the ids of all modules that are defined by then.
  expect(await context.__import(3)).toEqual([3, 4, 6]);
  // The ids add up: 3, 4 and 6 are still there from the first import, and this one brings 2 and 5.
  expect(await context.__import(2)).toEqual([2, 3, 4, 5, 6]);
  expect(readdirSync(join(folder, JS)).some(name => name.startsWith('__common'))).toBe(false);
});
