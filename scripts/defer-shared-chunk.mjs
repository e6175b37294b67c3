// The bundler loads what several lazy screens share together with the page. This lets it wait for the first such screen.
import { readFileSync, writeFileSync } from 'node:fs';

const SHARED = /<script src="([^"]*__common[^"]*)" defer><\/script>/;

/** Runs in the page, before the bundle puts its loader in place. */
function loadSharedChunkFirst(address) {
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

export function deferSharedChunk(page) {
  const html = readFileSync(page, 'utf8');
  const [tag, address] = SHARED.exec(html) ?? [];
  if (!tag) return;
  const script = `<script>(${loadSharedChunkFirst})(${JSON.stringify(address)})</script>`;
  writeFileSync(
    page,
    html.replace(tag, () => script),
  );
}
