interface HomeActionPayload {
  actionData: unknown;
  /** Where the press came from. */
  source: string;
}

/**
 * Runs an action of the home screen by its name. The home lives on a higher floor, so it puts its table of actions in
 * here when it loads.
 */
export const homeActions = { trigger: (_action: string, _payload: HomeActionPayload): void => {} };
