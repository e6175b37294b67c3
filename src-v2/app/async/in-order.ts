/**
 * Keeps late answers from replacing newer ones. Call what this gives for each request, and then ask
 * what that gives with the id of what was answered: it says no when the answer to a later request for
 * the same thing has come already.
 */
export function inOrder() {
  let requests = 0;
  const answered = new Map<string, number>();
  return () => {
    const request = ++requests;
    return (id: string) => {
      if (request < (answered.get(id) ?? 0)) return false;
      answered.set(id, request);
      return true;
    };
  };
}
