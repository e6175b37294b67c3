// The bundler's cache takes no account of the build's settings, but some files have settings compiled in.
// Those are cached for each set of settings. All others are shared by a release and the demo.
const { readFileSync } = require('node:fs');
const { default: Transformer } = require('@expo/metro/metro/DeltaBundler/Transformer');

/**
 * The first are the variables of `developer-build.js`, the second is what `app.config.js` gives the browser.
 */
const SETTINGS = /\bprocess\.env\.(?:EXPO_PUBLIC_|APP_MANIFEST\b)/;

const hasSettings = (file, content) =>
  /\.[jt]sx?$/.test(file) && SETTINGS.test((content ?? readFileSync(file)).toString());

/** Keeps what is compiled with these settings apart from what is compiled with others. */
function cacheBySettings(settings) {
  const { transformFile } = Transformer.prototype;
  // These options are part of the cache's key. The bundler's workers ignore the unknown `settings`.
  Transformer.prototype.transformFile = function (file, options, content) {
    const { customTransformOptions } = options;
    const own = { ...options, customTransformOptions: { ...customTransformOptions, settings } };
    return transformFile.call(this, file, hasSettings(file, content) ? own : options, content);
  };
}

module.exports = { cacheBySettings };
