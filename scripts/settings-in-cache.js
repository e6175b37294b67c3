// The bundler keeps what it has compiled, for whatever settings the next build has. Some files have settings compiled
// in: these are kept for each set of settings, so that a release and the demo share all else.
const { readFileSync } = require('node:fs');
const { default: Transformer } = require('@expo/metro/metro/DeltaBundler/Transformer');

/** The first are the variables of `developer-build.js`, the second is what `app.config.js` gives the browser. */
const SETTINGS = /\bprocess\.env\.(?:EXPO_PUBLIC_|APP_MANIFEST\b)/;

const hasSettings = (file, content) =>
  /\.[jt]sx?$/.test(file) && SETTINGS.test((content ?? readFileSync(file)).toString());

/** Keeps what is compiled with these settings apart from what is compiled with others. */
function cacheBySettings(settings) {
  const { transformFile } = Transformer.prototype;
  // The bundler looks in its cache by these options, among others. Its workers pass over one that they don't know.
  Transformer.prototype.transformFile = function (file, options, content) {
    const { customTransformOptions } = options;
    const own = { ...options, customTransformOptions: { ...customTransformOptions, settings } };
    return transformFile.call(this, file, hasSettings(file, content) ? own : options, content);
  };
}

module.exports = { cacheBySettings };
