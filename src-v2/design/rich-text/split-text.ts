/*
 * Finds the highlighted and recognised parts of a text in one pass, then tells for a single piece
 * what it is. The pieces carry no labels, so both steps need the same options to agree.
 */
import type { Highlight } from './highlight';
import { type PieceKind, pieceKinds, type RecognizerOptions, recognizers } from './recognizers';

export interface SplitOptions extends RecognizerOptions {
  highlights?: readonly Highlight[];
  caseSensitive?: boolean;
}

const kindsIn = (options: SplitOptions) => pieceKinds.filter(kind => options[recognizers[kind].option]);

/** Cuts a text into what is highlighted or recognised and what lies between, in order. */
export function splitText({ text, ...options }: SplitOptions & { text?: string }): string[] {
  if (!text) return [];
  const { highlights = [], caseSensitive = false } = options;
  const sources = [
    ...highlights.flatMap(({ regexSource }) => regexSource),
    ...kindsIn(options).map(kind => recognizers[kind].search.source),
  ];
  if (sources.length === 0) return [text];

  const pieces: string[] = [];
  let end = 0;
  // Where two sources match at the same place, the earlier one wins, so highlights go before
  // recognised kinds. With "road" in "MG Road", the match at 3 adds "MG " and "Road", and the
  // empty rest after 7 is dropped.
  for (const match of text.matchAll(new RegExp(sources.join('|'), caseSensitive ? 'g' : 'gi'))) {
    pieces.push(text.slice(end, match.index), match[0]);
    end = match.index + match[0].length;
  }
  return [...pieces, text.slice(end)].filter(piece => piece !== '');
}

/** What a piece is, judged by the piece alone. */
export function describePiece(
  piece: string,
  options: SplitOptions,
): { highlight?: Highlight; kind?: PieceKind } {
  const highlight = options.highlights?.find(candidate => candidate.matches(piece, options.caseSensitive));
  if (highlight) return { highlight };
  return { kind: kindsIn(options).find(kind => recognizers[kind].tester.test(piece)) };
}
