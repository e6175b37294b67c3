// Stores an alarm with the old yes-or-no field, then checks which passenger the freshly loaded
// slice derives.
test.each([
  ['somebody else', true, 'other'],
  ['the rider', false, 'rider'],
  ['somebody unknown', undefined, 'unknown'],
])('an SOS about %s that an earlier release has saved stays about them', (_, isForOther, passenger) => {
  jest.resetModules();
  const saved = { version: 1, state: { sosStage: 'Activated', sosId: 's-1', isForOther } };
  require('@/platform/storage/key-value-store').keyValueStore.set('saved_state_sos', JSON.stringify(saved));
  // The slice reads saved state while it loads, so storage has to be filled first.
  const { selectSos } = require('./sos-slice');
  const sos = () => selectSos(require('@/app/store/store').store.getState());
  expect(sos()).toMatchObject({ sosId: 's-1', passenger });
});
