import { fileStore } from '@/platform/files/file-store';
import { scenarioEngine } from './scenario-engine';
import { isRidePhase } from './scenarios';

/** A script sets the ride's phase by writing it into this file, which is removed once it has been read. */
const MOCK_PHASE_COMMAND_FILE = 'mock-phase';

export async function applyPendingPhaseCommand() {
  const command = await fileStore.read(MOCK_PHASE_COMMAND_FILE).catch(() => '');
  if (command === undefined) return;
  await fileStore.remove(MOCK_PHASE_COMMAND_FILE).catch(() => undefined);
  const phase = command.trim();
  if (isRidePhase(phase)) scenarioEngine.setState(phase);
}
