import type { SafetyFlow } from '../sos/sos-slice';

export type SafetyToolId = 'CallSafetyTeam' | 'CallPolice' | 'PlaySiren' | 'RecordAudio';

export interface ToolFacts {
  /** The new screens record in sheets, the classic ones in place. */
  design: 'classic' | 'sheets';
  isActivated: boolean;
  /** The SOS is raised, but the backend doesn't have it yet. */
  isUnsent: boolean;
  /** A button above the tools calls them already. */
  isPoliceDue: boolean;
  safetyFlow: SafetyFlow;
  hasTicket: boolean;
  hasSafetyLine: boolean;
  enableRecordAudio: boolean;
  isRecording: boolean;
}

/**
 * Where an SOS is passed on to the police, a recording needs its ticket. While the SOS is still unsent, the
 * rider can record already, and the recording is sent later.
 */
function offersRecording({
  design,
  isActivated,
  isUnsent,
  safetyFlow,
  hasTicket,
  enableRecordAudio,
}: ToolFacts) {
  if (design === 'sheets') return enableRecordAudio && (safetyFlow === 'DEFAULT' || hasTicket || isUnsent);
  return safetyFlow === 'POLICE' ? hasTicket || isUnsent : isActivated;
}

/** The tools on offer, in their order. */
export function safetyToolsList(facts: ToolFacts): SafetyToolId[] {
  const offered = {
    CallSafetyTeam: facts.hasSafetyLine,
    // In the police flow the SOS button is the way to the police.
    CallPolice: !facts.isPoliceDue && (facts.isActivated || facts.safetyFlow !== 'POLICE'),
    PlaySiren: true,
    // What the backend has told meanwhile never takes away the button that ends a recording.
    RecordAudio: facts.isRecording || offersRecording(facts),
  };
  return (Object.keys(offered) as SafetyToolId[]).filter(id => offered[id]);
}

/** Rows of two. Of an odd number, the first stands alone. */
export function inRowsOfTwo<T>(items: readonly T[]): T[][] {
  const rows: T[][] = [];
  for (let end = items.length; end > 0; end -= 2) rows.unshift(items.slice(Math.max(0, end - 2), end));
  return rows;
}
