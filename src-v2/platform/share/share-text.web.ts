import type { SharedText } from './share-text';

/** Browsers on a desk mostly have nothing to share with. There the text is copied. */
export async function shareText({ title, message }: SharedText): Promise<'shared' | 'copied'> {
  if (navigator.canShare?.({ title, text: message })) {
    try {
      await navigator.share({ title, text: message });
      return 'shared';
    } catch (error) {
      // The rider thought better of it.
      if (error instanceof DOMException && error.name === 'AbortError') return 'shared';
    }
  }
  await navigator.clipboard.writeText(message);
  return 'copied';
}
