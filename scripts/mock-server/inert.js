// Stands in for a module of which nothing is needed: whatever is read or called gives the same nothing again.
const nothing = new Proxy(Object, {
  get: (_, name) => {
    if (name === Symbol.toPrimitive) return () => '';
    return name === 'then' ? undefined : nothing;
  },
  apply: () => nothing,
  construct: () => nothing,
});

// As the prototype, since a bundler copies only a module's own names.
module.exports = Object.create(nothing);
