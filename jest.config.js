const { availableParallelism, totalmem } = require('node:os');

/** What the test of a whole journey may take. */
const WORKER_BYTES = 4.5e9;

const untransformed = [
  '(jest-)?react-native',
  '@react-native(-community)?',
  'expo(nent)?',
  '@expo(nent)?/.*',
  '@expo-google-fonts/.*',
  'react-navigation',
  '@react-navigation/.*',
  '@gorhom',
  '@shopify',
  'twrnc',
  'react-redux',
  '@reduxjs/toolkit',
  'immer',
  'lottie-react-native',
  'htmlparser2',
  'dom(handler|utils|elementtype|-serializer)',
  'entities',
  '(geo)?kdbush',
  'tinyqueue',
  'flatqueue',
];

module.exports = {
  // Every checkout on a machine has the same one, so that a new checkout finds the code compiled.
  id: 'rider-app',
  preset: 'jest-expo/android',
  resolver: '<rootDir>/scripts/resolve-once.js',
  runtime: '<rootDir>/scripts/quick-restart.js',
  // For what never comes: a busy machine only takes longer.
  testTimeout: 120_000,
  maxWorkers: Math.max(1, Math.min(availableParallelism() - 1, Math.floor(totalmem() / WORKER_BYTES))),
  // A worker that has grown starts afresh before its next file.
  workerIdleMemoryLimit: '1.5GB',
  setupFiles: ['react-native-gesture-handler/jestSetup', '<rootDir>/scripts/jest-setup.js'],
  moduleNameMapper: {
    '^@/(.*)$': '<rootDir>/src-v2/$1',
    '^@assets/(.*)$': '<rootDir>/assets/$1',
    '^@glimra$': '<rootDir>/packages/glimra/index.ts',
    '^tailwindcss/resolveConfig$': '<rootDir>/src-v2/design/styling/resolve-config.ts',
  },
  transform: { '\\.[jt]sx?$': '<rootDir>/scripts/transform-for-tests.js' },
  transformIgnorePatterns: [`node_modules/(?!(${untransformed.join('|')}))`],
  testSequencer: '<rootDir>/scripts/longest-first.js',
  testMatch: ['<rootDir>/{src-v2,packages,scripts}/**/*.test.{ts,tsx}'],
};
