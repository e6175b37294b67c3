/*
 * Turns a text into a string of HTML in which hashtags, mentions, emails and links become anchors
 * and the rest becomes spans. `splitText` cuts the text, `describePiece` classifies a piece, and
 * `targetOf` finds the address for an anchor. The pieces are joined without separators, so their
 * order and spacing stay as they were cut.
 */
import type { PieceKind } from '../rich-text/recognizers';
import { describePiece, type SplitOptions, splitText } from '../rich-text/split-text';

type LinkBuilder = (piece: string) => string | undefined;

interface HtmlOptions extends SplitOptions {
  text?: string;
  hashtagClassName?: string;
  hashtagUrl?: LinkBuilder;
  mentionClassName?: string;
  mentionUrl?: LinkBuilder;
  emailClassName?: string;
  emailUrl?: LinkBuilder;
  linkClassName?: string;
}

const entities: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};
/**
 * A single pass, so the "&" of a new entity isn't escaped again: `a<b` becomes `a&lt;b`.
 */
const escapeHtml = (text: string) => text.replace(/[&<>"']/g, letter => entities[letter] ?? letter);

/** What looks like a link may still hide a script: only web addresses are opened. */
const webAddress = (piece: string) => (/^https?:\/\//i.test(piece) ? piece : `https://${piece}`);

/**
 * `||` lets an empty result of a builder fall back to the default too, not just a missing builder.
 */
function targetOf(kind: PieceKind, piece: string, options: HtmlOptions) {
  switch (kind) {
    case 'hashtag':
      return options.hashtagUrl?.(piece) || '#';
    case 'mention':
      return options.mentionUrl?.(piece) || '#';
    case 'email':
      return options.emailUrl?.(piece) || `mailto:${piece}`;
    case 'link':
      return webAddress(piece);
  }
}

/** The pieces of a text as HTML. */
export function formatedHtml(options: HtmlOptions): string {
  return splitText(options)
    .map(piece => {
      // Classifying needs the raw piece; escaping first would change what the recognizers see.
      const { highlight, kind } = describePiece(piece, options);
      const text = escapeHtml(piece);
      // A highlight wins over the kind: a highlighted hashtag becomes a span, not an anchor.
      if (highlight) return `<span class="${escapeHtml(highlight.className)}">${text}</span>`;
      if (!kind) return `<span>${text}</span>`;
      const className = escapeHtml(options[`${kind}ClassName`] ?? '');
      const target = escapeHtml(targetOf(kind, piece, options));
      return `<a class="${className}" href="${target}">${text}</a>`;
    })
    .join('');
}
