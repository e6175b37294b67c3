jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
jest.mock('@gorhom/bottom-sheet', () => ({ __esModule: true, ...require('@gorhom/bottom-sheet/mock') }));
// Without the native module the key-value store keeps its values in memory.
jest.mock('react-native-nitro-modules', () => ({ NitroModules: {} }));
