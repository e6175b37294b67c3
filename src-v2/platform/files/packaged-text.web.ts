export async function readPackagedText(name: string): Promise<string> {
  const response = await fetch(`/${name}`);
  // Some servers answer a missing file with the page itself.
  if (!response.ok || response.headers.get('content-type')?.includes('html')) {
    throw new Error(`The app has no file ${name}`);
  }
  return response.text();
}
