// Jest looks up each `@/…` anew at every import of every test file. What was found once is where it was.
const resolve = require('react-native-worklets/jest/resolver.js');

const found = new Map();

module.exports = (request, options) => {
  const key = [request.startsWith('/') ? '' : options.basedir, request, ...(options.conditions ?? [])].join(
    '\0',
  );
  const known = found.get(key) ?? resolve(request, options);
  found.set(key, known);
  return known;
};
