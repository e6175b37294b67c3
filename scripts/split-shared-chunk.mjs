// The bundler puts all that any two lazy screens have in common into one chunk, and loads that
// with the page. This splits the chunk into files by the screens that need them, so that a screen
// brings its own code and little else.
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';

/** A smaller file costs more to ask for than it spares. */
const SMALLEST_FILE = 64 * 1024;

const SHARED = /<script src="([^"]*__common[^"]*)" defer><\/script>/;
/**
 * `__d(function(…){…},ID,DEPENDENCIES);`, where the dependencies are a list, or an
 * object with the chunks' paths.
 */
const DEFINITION = /^(__d\(.*,)(\d+),(\[[^\]]*\]|\{[^{]*\{[^{}]*\}\})(\);\s*(?:__r\(\d+\);\s*)*)$/s;
/** `import()` comes out as `r(d[5])(d[3],d.paths)`, and what a module needs at once as `r(d[3])`. */
const IMPORT = /\b\w+\((\w+)\[\d+\]\)\(\1\[(\d+)\],\1\.paths(?:,"[^"]*")?\)/g;

/** The modules that a script defines. */
function modulesIn(script) {
  return script.split(/^(?=__d\()/m).flatMap(definition => {
    const [, start, id, dependencies, end] = DEFINITION.exec(definition) ?? [];
    if (id === undefined) return [];
    const { paths, ...needs } = JSON.parse(dependencies);
    // By place, not by id: a module may import another and need it at once as well.
    const importPlaces = new Set([...start.matchAll(IMPORT)].map(([, , place]) => place));
    const idsWhere = isWanted =>
      Object.entries(needs).flatMap(([place, needed]) => (isWanted(place) ? [needed] : []));
    const code = start.replace(IMPORT, '__import($1[$2])');
    if (paths && /\],\w+\.paths\b/.test(code)) throw new Error(`Module ${id} imports in an unknown way`);
    return {
      id: Number(id),
      code: `${code}${id},${JSON.stringify(Object.values(needs))}${end}`,
      imports: idsWhere(place => importPlaces.has(place)),
      needs: idsWhere(place => !importPlaces.has(place)),
    };
  });
}

/** The module and all that must be there before it runs, apart from what came with the page. */
function closureOf(id, lazyModules) {
  const closure = new Set([id]);
  for (const each of closure) {
    for (const needed of lazyModules.get(each)?.needs ?? []) if (lazyModules.has(needed)) closure.add(needed);
  }
  return closure;
}

/**
 * The app starts with one of these (see `code-ahead.web.ts`), and the rider waits for all that comes with it.
 */
const FIRST_SCREENS = ['LiveTab', 'HomeScreenRevamped', 'home-screen-ahead', 'MultimodalOnboarding'];
const FIRST_SCREEN_WEIGHT = 100;

/**
 * How many bytes would be loaded in vain if these two were one file. For a
 * first screen they count many times.
 */
function waste(a, b, weightOf) {
  const missingIn = (users, others) =>
    [...others].reduce((sum, user) => sum + (users.has(user) ? 0 : weightOf(user)), 0);
  return a.size * missingIn(a.users, b.users) + b.size * missingIn(b.users, a.users);
}

const nameOf = path => basename(path).replace(/-\w+\.js$/, '');
const tagOf = path => `<script src="${path}" defer></script>`;

/**
 * Puts modules with the same users into one file, and small files together with
 * those whose users are most alike.
 */
function groupByUsers(modules, usersOf, weightOf) {
  const groups = new Map();
  for (const module of modules) {
    const users = usersOf.get(module.id);
    const key = [...users].join();
    if (!groups.has(key)) groups.set(key, { users, size: 0, modules: [] });
    const group = groups.get(key);
    group.modules.push(module);
    group.size += module.code.length;
  }

  let files = [...groups.values()];
  while (files.length > 1) {
    const smallest = files.reduce((a, b) => (b.size < a.size ? b : a));
    if (smallest.size >= SMALLEST_FILE) break;
    const others = files.filter(file => file !== smallest);
    const wastes = others.map(other => waste(smallest, other, weightOf));
    const closest = others[wastes.indexOf(Math.min(...wastes))];
    closest.users = new Set([...closest.users, ...smallest.users]);
    closest.size += smallest.size;
    closest.modules.push(...smallest.modules);
    files = others;
  }
  return files;
}

/**
 * The first load in files of about this size: the browser reads them side by side. They run in their order.
 */
const FIRST_LOAD_FILE = 700 * 1024;

function inOrder(modules) {
  const files = [{ size: 0, modules: [] }];
  for (const module of modules) {
    if (files.at(-1).size >= FIRST_LOAD_FILE) files.push({ size: 0, modules: [] });
    files.at(-1).size += module.code.length;
    files.at(-1).modules.push(module);
  }
  return files;
}

/** Runs in the page. A module is tried only once all it needs is there, since one that failed stays so. */
function defineImport(files, filesOf) {
  const coming = {};
  const load = file => {
    coming[file] ??= new Promise((resolve, reject) => {
      const script = document.createElement('script');
      script.src = files[file];
      script.onload = resolve;
      script.onerror = () => {
        coming[file] = undefined;
        // The app knows missing code by the name that the bundler gives this error.
        reject(Object.assign(new Error(`${files[file]} did not load`), { name: 'AsyncRequireError' }));
      };
      document.head.append(script);
    });
    return coming[file];
  };
  globalThis.__import = async id => {
    await Promise.all((filesOf[id] ?? []).map(load));
    return globalThis.__r.importAll(id);
  };
}

/** Tells for each module that is imported which files must be loaded before it runs. */
function listNeededFiles(importedIds, lazyModules, fileOf) {
  const files = [...new Set(fileOf.values())];
  const needed = importedIds.map(id => {
    const own = new Set([...closureOf(id, lazyModules)].map(each => files.indexOf(fileOf.get(each))));
    return [id, [...own]];
  });
  return [files, Object.fromEntries(needed)];
}

export function splitSharedChunk(page) {
  let html = readFileSync(page, 'utf8');
  const [tag, shared] = SHARED.exec(html) ?? [];
  if (!tag) return;
  const folder = dirname(shared);
  const onDisk = path => join(dirname(page), path);
  const chunks = readdirSync(onDisk(folder)).map(name => {
    const path = `${folder}/${name}`;
    return { path, modules: modulesIn(readFileSync(onDisk(path), 'utf8')) };
  });

  /** Names the file by its content, since browsers keep it for good. */
  function save(name, modules) {
    const code = modules.map(module => module.code).join('');
    const path = `${folder}/${name}-${createHash('md5').update(code).digest('hex').slice(0, 12)}.js`;
    writeFileSync(onDisk(path), code);
    return path;
  }

  const isLazy = ({ path }) => path === shared || !html.includes(`src="${path}"`);
  const lazyModules = new Map(
    chunks.filter(isLazy).flatMap(({ modules }) => modules.map(module => [module.id, module])),
  );
  const importedIds = [
    ...new Set(chunks.flatMap(({ modules }) => modules.flatMap(({ imports }) => imports))),
  ].filter(id => lazyModules.has(id));
  const usersOf = new Map([...lazyModules.keys()].map(id => [id, new Set()]));
  for (const user of importedIds) for (const id of closureOf(user, lazyModules)) usersOf.get(id).add(user);

  const firstChunks = chunks.filter(({ path }) => FIRST_SCREENS.includes(nameOf(path)));
  const firstScreens = new Set(firstChunks.flatMap(({ modules }) => modules.map(({ id }) => id)));
  const weightOf = user => (firstScreens.has(user) ? FIRST_SCREEN_WEIGHT : 1);

  const fileOf = new Map();
  for (const chunk of chunks.filter(({ modules }) => modules.length > 0)) {
    rmSync(onDisk(chunk.path));
    const name = nameOf(chunk.path);
    if (!isLazy(chunk)) {
      const tags = inOrder(chunk.modules).map(({ modules }) => tagOf(save(name, modules)));
      html = html.replace(tagOf(chunk.path), () => tags.join(''));
      continue;
    }
    const parts = chunk.path === shared ? groupByUsers(chunk.modules, usersOf, weightOf) : [chunk];
    for (const { modules } of parts) {
      const path = save(chunk.path === shared ? 'shared' : name, modules);
      for (const { id } of modules) fileOf.set(id, path);
    }
  }

  const table = JSON.stringify(listNeededFiles(importedIds, lazyModules, fileOf));
  const script = `<script>(${defineImport})(...${table})</script>`;
  writeFileSync(
    page,
    html.replace(tag, () => script),
  );
}
