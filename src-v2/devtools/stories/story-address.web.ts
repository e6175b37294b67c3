/** The story that the address names (`/?story=riding`). It is taken out, so that a reload goes on where the rider is. */
export function takeStoryOfAddress(): string | undefined {
  const address = new URL(window.location.href);
  const story = address.searchParams.get('story');
  if (!story) return undefined;
  address.searchParams.delete('story');
  window.history.replaceState(window.history.state, '', address);
  return story;
}
