// Runs the app's code in Node, with stand-ins for what only a phone or a browser has.
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { build } from 'esbuild';
import { root } from '../install.mjs';

const here = name => join(root, 'scripts', 'mock-server', name);

const standIns = {
  name: 'stand-ins',
  setup({ onResolve, onLoad }) {
    onResolve({ filter: /\/(key-value-store|file-store|new-id)$/ }, () => ({ path: here('stand-ins.ts') }));
    // Mock features also hold stories and panel pages, which import screens and native
    // packages. None of it runs here.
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

/**
 * Runs a file that imports the app's code, and gives what it exports. Nothing is
 * written, so several can start at once.
 */
export async function loadAppCode(entry) {
  const { outputFiles } = await build({
    entryPoints: [join(root, entry)],
    write: false,
    bundle: true,
    platform: 'node',
    define: { __DEV__: 'false' },
    loader: Object.fromEntries(['.html', '.png', '.jpg', '.mp3', '.mp4'].map(kind => [kind, 'empty'])),
    plugins: [standIns],
    logLevel: 'error',
  });
  const module = { exports: {} };
  const run = new Function('module', 'exports', 'require', outputFiles[0].text);
  run(module, module.exports, createRequire(import.meta.url));
  return module.exports;
}
