// Bundles the mock backend for Node, with stand-ins for what only a phone or a browser has.
import { join } from 'node:path';
import { build } from 'esbuild';
import { root } from '../install.mjs';

const here = name => join(root, 'scripts', 'mock-server', name);

const standIns = {
  name: 'stand-ins',
  setup({ onResolve, onLoad }) {
    onResolve({ filter: /\/(key-value-store|file-store|new-id)$/ }, () => ({ path: here('stand-ins.ts') }));
    // Mock features also hold stories and panel pages, which import screens and native packages. None of it runs here.
    onResolve({ filter: /^[^.]/ }, ({ path }) =>
      /react-native|^@?expo|^@react-navigation|^@gorhom|^twrnc/.test(path)
        ? { path: here('inert.js') }
        : null,
    );
    onLoad({ filter: /\.tsx$/ }, () => ({
      contents: `module.exports = require(${JSON.stringify(here('inert.js'))})`,
    }));
  },
};

/** Bundles a file that imports the app's code into dist/, and gives the bundle's path. */
export async function bundleForNode(entry, name) {
  const outfile = join(root, 'dist', `${name}.cjs`);
  await build({
    entryPoints: [join(root, entry)],
    outfile,
    bundle: true,
    platform: 'node',
    define: { __DEV__: 'false' },
    loader: Object.fromEntries(['.html', '.png', '.jpg', '.mp3', '.mp4'].map(kind => [kind, 'empty'])),
    plugins: [standIns],
    logLevel: 'error',
  });
  return outfile;
}

export const bundleMockBackend = () => bundleForNode('scripts/mock-server/entry.ts', 'mock-server');
