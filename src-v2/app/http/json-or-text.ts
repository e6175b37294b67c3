/** Reads an answer that may be JSON or bare text, for calls whose answer is a text, or doesn't matter. */
export async function jsonOrText(response: Response): Promise<unknown> {
  const body = await response.text();
  try {
    return JSON.parse(body);
  } catch {
    return body;
  }
}
