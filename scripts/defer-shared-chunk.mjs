// The bundler loads what several lazy screens share together with the page. This lets it wait for the first such screen.
import { readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

const SHARED = /<script src="([^"]*__common[^"]*)" defer><\/script>/;

/** Runs in the page, before the bundle puts its loader in place. */
function loadSharedChunkFirst(address) {
  globalThis.__inSharedChunk = new Proxy({}, { get: () => address });
  let load;
  let shared;
  const loadShared = () => {
    shared ??= load(address).catch(error => {
      shared = undefined;
      throw error;
    });
    return shared;
  };
  Object.defineProperty(globalThis, '__loadBundleAsync', {
    get: () => load && (path => loadShared().then(() => load(path))),
    set: given => {
      load = given;
    },
  });
}

/** The bundler gives an `import()` of a module in the shared chunk no address, since it takes that chunk for loaded. */
function pointImportsAtSharedChunk(script) {
  const code = readFileSync(script, 'utf8');
  writeFileSync(script, code.replaceAll(',"paths":{', ',"paths":{__proto__:__inSharedChunk,'));
}

export function deferSharedChunk(page) {
  const html = readFileSync(page, 'utf8');
  const [tag, address] = SHARED.exec(html) ?? [];
  if (!tag) return;
  for (const [, source] of html.matchAll(/<script src="([^"]+)"/g)) {
    if (source !== address) pointImportsAtSharedChunk(join(dirname(page), source));
  }
  const script = `<script>(${loadSharedChunkFirst})(${JSON.stringify(address)})</script>`;
  writeFileSync(
    page,
    html.replace(tag, () => script),
  );
}
