// Stands in for packages of the phone: whatever is asked of it, called or built, is the same nothing again.
const nothing = new Proxy(function phone() {}, {
  get: (_, name) => (name === Symbol.toPrimitive ? () => '' : name === Symbol.iterator ? undefined : nothing),
  apply: () => nothing,
  construct: () => nothing,
});
// Imports are copied name by name, but keep the prototype.
module.exports = Object.create(nothing);
