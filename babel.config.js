// Tests run in Node, where `import()` has to become `require()`.
const importsAsRequires = () => ({
  name: 'imports-as-requires',
  pre: file => file.set('@babel/plugin-proposal-dynamic-import', '@babel/plugin-proposal-dynamic-import'),
});

/** Phones run worklets from their source, which is a tenth of the code. Browsers have no use for it. */
const workletsWithoutSource = () => ({
  plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]],
});

module.exports = api => {
  const isForBrowsers = api.caller(caller => caller?.platform === 'web');
  const presets = isForBrowsers
    ? [workletsWithoutSource, ['babel-preset-expo', { worklets: false, reanimated: false }]]
    : ['babel-preset-expo'];
  return { presets, env: { test: { plugins: [importsAsRequires] } } };
};
