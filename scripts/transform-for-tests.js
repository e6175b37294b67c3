// How Jest compiles the code: as Expo's preset does, but with less to read and to keep for each test file.
const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const { join, relative } = require('node:path');
const { createTransformer } = require('babel-jest').default;

const root = join(__dirname, '..');
const caller = { name: 'metro', bundler: 'jest', platform: 'android' };
const hashOf = parts => parts.reduce((hash, part) => hash.update(part).update('\0'), createHash('sha1'));

/**
 * What the output depends on beside the file itself. Babel's own key reads the
 * whole setup anew for each file.
 */
const setup = hashOf([
  ...['babel.config.js', 'package-lock.json', 'scripts/transform-for-tests.js'].map(name =>
    readFileSync(join(root, name)),
  ),
  process.version,
  process.env.NODE_ENV ?? '',
]).digest('hex');

const babel = createTransformer({ caller });
const reactCompiler = createTransformer({ caller: { ...caller, supportsReactCompiler: true } });

/**
 * Builds compile the app's own code with React Compiler, and so do tests. Mocks in a
 * test can't use what it imports.
 */
const isOfApp = path => /^(src-v2|packages)\/.*(?<!\.test)\.tsx?$/.test(relative(root, path));

// A worker that has done its tests would clear up its memory first. Jest
// doesn't wait for that, and complains.
if (process.send) process.on('exit', code => process.exit(code));

/**
 * Babel also appends the source map to the code. Jest keeps that in a file of
 * its own, and the code in memory.
 */
const withoutMap = code => code.replace(/\n\/\/# sourceMappingURL=data:\S+\s*$/, '');

module.exports = {
  ...babel,
  process(source, path, options) {
    const { code, map } = (isOfApp(path) ? reactCompiler : babel).process(source, path, options);
    return { code: withoutMap(code), map };
  },
  getCacheKey: (source, path, { instrument }) =>
    hashOf([setup, relative(root, path), source, String(instrument)]).digest('hex'),
};
