// Tests run in Node, where `import()` has to become `require()`.
const importsAsRequires = () => ({
  name: 'imports-as-requires',
  pre: file => file.set('@babel/plugin-proposal-dynamic-import', '@babel/plugin-proposal-dynamic-import'),
});

module.exports = api => {
  api.cache(true);
  return { presets: ['babel-preset-expo'], env: { test: { plugins: [importsAsRequires] } } };
};
