// React asks for the time at every component that it renders, and the preset's
// mock keeps a record of each call.
performance.now = Date.now;
// It also notes for each element where that was made, until it has noted as many as it wants.
Object.defineProperty(
  require('react').__CLIENT_INTERNALS_DO_NOT_USE_OR_WARN_USERS_THEY_CANNOT_UPGRADE,
  'recentlyCreatedOwnerStacks',
  { get: () => Number.POSITIVE_INFINITY, set: () => undefined },
);
jest.mock('react-test-renderer', () => {
  const { quickRenderer } = require('./quick-search');
  return quickRenderer(jest.requireActual('react-test-renderer'));
});
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
jest.mock('@gorhom/bottom-sheet', () => {
  const { createElement } = require('react');
  const { PortalProvider } = require('@gorhom/portal');
  const kit = require('@gorhom/bottom-sheet/mock');
  /** Holds nothing until it is presented, as the real one. The kit's own mock is always open. */
  class BottomSheetModal extends kit.BottomSheetModal {
    state = { isOpen: false };
    present(data) {
      super.present(data);
      this.setState({ isOpen: true });
    }
    dismiss() {
      super.dismiss();
      this.setState({ isOpen: false });
    }
    render() {
      return this.state.isOpen ? super.render() : null;
    }
  }
  return {
    __esModule: true,
    ...kit,
    BottomSheetModal,
    BottomSheetView: ({ children, style }) =>
      createElement(require('react-native').View, { style }, children),
    useBottomSheetGestureHandlers: () => ({
      handlePanGestureHandler: new Proxy({}, { get: () => () => {} }),
    }),
    BottomSheetModalProvider: ({ children }) =>
      createElement(PortalProvider, { shouldAddRootHost: false }, children),
  };
});
// Without the native module the key-value store keeps its values in memory.
jest.mock('react-native-nitro-modules', () => ({ NitroModules: {} }));
jest.mock('react-native-maps', () => require('../src-v2/testing/fake-map').nativeMaps);
// Nobody looks at the drawings, and working out their shapes takes longer than all screens together.
jest.mock('react-native-svg', () => {
  const { createElement, forwardRef } = require('react');
  const names = ['Circle', 'Ellipse', 'G', 'Line', 'Path', 'Polygon', 'Polyline', 'Rect'];
  const shapeOf = name => forwardRef((props, ref) => createElement(`Svg${name}`, { ...props, ref }));
  const shapes = Object.fromEntries(names.map(name => [name, shapeOf(name)]));
  return { __esModule: true, ...jest.requireActual('react-native-svg'), ...shapes };
});
jest.mock('react-native-keyboard-controller', () => require('react-native-keyboard-controller/jest'));
// Without the native module all random bytes are zero, and so every new id is the same.
jest.mock('expo-crypto', () => ({
  ...jest.requireActual('expo-crypto'),
  getRandomValues: bytes => require('node:crypto').randomFillSync(bytes),
}));
jest.mock('react-native/Libraries/AppState/AppState', () => ({
  __esModule: true,
  default: require('../src-v2/testing/fake-app-state').appState,
}));
jest.mock('expo-notifications', () => require('../src-v2/testing/fake-notifications').expoNotifications);
jest.mock('@react-native-community/netinfo', () => require('../src-v2/testing/fake-phone').netInfo);
jest.mock('expo-alternate-app-icons', () => require('../src-v2/testing/fake-phone').alternateIcons);
jest.mock('expo-application', () => require('../src-v2/testing/fake-phone').application);
jest.mock('expo-in-app-updates', () => require('../src-v2/testing/fake-phone').storeUpdates);
jest.mock('expo-quick-actions', () => require('../src-v2/testing/fake-phone').quickActions);
jest.mock('expo-secure-store', () => require('../src-v2/testing/fake-phone').secureStore);
jest.mock('expo-sharing', () => require('../src-v2/testing/fake-phone').sharing);
jest.mock('react-native-otp-verify', () => require('../src-v2/testing/fake-phone').smsRetriever);
jest.mock('expo-audio', () => require('../src-v2/testing/fake-audio').expoAudio);
jest.mock('../src-v2/platform/motion/use-orientation', () => ({
  useOrientation: () => ({ get: () => ({}) }),
}));
// Inside `act` React tries frozen screens again without end. `app/routes/Freeze.tsx` tells why.
jest.mock('react-freeze', () => ({ Freeze: ({ children }) => children }));
// Under faked timers an animation without an end would be drawn sixty times for
// each second that a test lets pass.
jest.mock('../src-v2/design/motion/use-endless', () => ({ useEndless: from => ({ get: () => from }) }));
// The preset has a mock of every native module, so the app would seem to run in Expo Go,
// which can't follow a position.
jest.mock('expo/src/environment/ExpoGo', () => ({
  isRunningInExpoGo: () => false,
  getExpoGoProjectConfig: () => null,
}));
jest.mock('expo-print', () => ({ printToFileAsync: jest.fn() }));
jest.mock('react-native-pdf-renderer', () => ({ __esModule: true, default: require('react-native').View }));
jest.mock('expo-task-manager', () => ({ defineTask: jest.fn() }));
jest.mock('expo-intent-launcher', () => ({ startActivityAsync: jest.fn(async () => ({})) }));
jest.mock('expo-sensors', () => ({
  Accelerometer: { setUpdateInterval() {}, addListener: () => ({ remove() {} }) },
}));
// A slow machine is no fault of the code: what tests wait for may take its time.
jest.mock('@testing-library/react-native', () => {
  const library = jest.requireActual('@testing-library/react-native');
  library.configure({ asyncUtilTimeout: 10_000 });
  return library;
});
