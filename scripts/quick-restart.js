// Jest's runtime, in which a test can start the app anew in a moment: after `keepPackages()`,
// `jest.resetModules()` forgets only the app's own code, and no file is compiled twice.
const { default: Runtime } = require('jest-runtime');

/** The app's code, what stands in the phone's place, and where React Native keeps the app's listeners. */
const OF_APP =
  /\/(src-v2\/(?!testing\/fake-files)|packages\/)|\/node_modules\/(expo-(?!modules)|@react-native-community\/netinfo|react-native-otp-verify|react-native-gesture-handler)|BackHandler|AppState|RCTDeviceEventEmitter|Libraries\/Linking/;

const keptOf = registry => [...registry].filter(([name]) => !OF_APP.test(name));

module.exports = class QuickRestart extends Runtime {
  keepsPackages = false;
  codes = new Map();
  scripts = new Map();

  constructor(...given) {
    super(...given);
    Object.assign(this._environment.global, {
      keepPackages: () => {
        this.keepsPackages = true;
      },
      /** Jest would tell of them only when the test has ended. */
      collectUncaught() {
        const errors = [];
        for (const kind of ['unhandledRejection', 'uncaughtException']) {
          process.removeAllListeners(kind);
          process.on(kind, error => errors.push(error));
        }
        return errors;
      },
    });
  }

  resetModules() {
    const registries = [this._moduleRegistry, this._mockRegistry];
    const kept = this.keepsPackages ? registries.map(keptOf) : [];
    super.resetModules();
    for (const [i, modules] of kept.entries())
      for (const [name, module] of modules) registries[i].set(name, module);
  }

  transformFile(name, options) {
    // The first stack that is told sorts a source map by chance. That would take
    // the random numbers of an evening.
    if (name.endsWith('/source-map/lib/quick-sort.js'))
      return super.transformFile(name, options).replace('Math.random()', '0.5');
    if (!this.keepsPackages) return super.transformFile(name, options);
    const code = this.codes.get(name) ?? super.transformFile(name, options);
    this.codes.set(name, code);
    return code;
  }

  createScriptFromCode(code, name) {
    if (!this.keepsPackages) return super.createScriptFromCode(code, name);
    const known = this.scripts.get(name);
    if (known?.code === code) return known.script;
    const script = super.createScriptFromCode(code, name);
    this.scripts.set(name, { code, script });
    return script;
  }
};
module.exports.default = module.exports;
