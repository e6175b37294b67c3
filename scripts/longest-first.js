// The order of the unit tests. What takes minutes begins first, or it would run alone at the end.
const Sequencer = require('@jest/test-sequencer').default;

/** They walk whole journeys, or build code. Jest would start these late, since their files are short. */
const LONG =
  /-faults\.test|-flow\.test|several-rides|in-any-order|changes\.test|replay|live-journey|evenings|scripts\/(android|bench|worklets)/;

module.exports = class LongestFirst extends Sequencer {
  sort(tests) {
    const sorted = super.sort(tests);
    const isLong = ({ path }) => LONG.test(path);
    return [...sorted.filter(isLong), ...sorted.filter(test => !isLong(test))];
  }
};
