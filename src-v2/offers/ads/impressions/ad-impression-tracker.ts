/** Remembers which ads were counted, so that each counts once per place, session and rider. */
class AdImpressionTracker {
  private readonly lastLoggedScope = new Map<string, string>();

  shouldLogImpression(viewUnitId = '', campaignItemId = '', sessionId?: string, userId?: string): boolean {
    const key = `${viewUnitId}:${campaignItemId}`;
    const scope = `${sessionId || 'null_session'}:${userId || 'logged_out'}`;
    if (this.lastLoggedScope.get(key) === scope) return false;
    this.lastLoggedScope.set(key, scope);
    return true;
  }

  getState = () => Object.fromEntries(this.lastLoggedScope);
}

export const adImpressionTracker = new AdImpressionTracker();
