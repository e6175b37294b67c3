import { useFlowStatusHandler } from './use-flow-status-handler';

/** Runs the handler beside the screens, so that its code is loaded after them. */
export function FlowStatusHandler() {
  useFlowStatusHandler();
  return null;
}
