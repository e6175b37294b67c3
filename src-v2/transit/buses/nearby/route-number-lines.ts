/**
 * Breaks a bus route number of more than four characters into two lines and gives the text size
 * for the number of lines.
 */
const LONGEST_LINE = 4;

const kindOf = (character: string) => {
  if (/\d/.test(character)) return 'digit';
  return /[\s/-]/.test(character) ? 'separator' : 'letter';
};

/** A long route number on two lines, broken where its parts meet: "570" over "EXT". */
export function routeNumberLines(routeNumber: string): string[] {
  const text = routeNumber.trim();
  if (text.length <= LONGEST_LINE) return [text];
  const middle = text.length / 2;
  // The boundary nearest the middle wins, the left one on a tie: "12B/C" has 2 and 3 equally near
  // 2.5 and breaks at 2. "ABCDE" has none and breaks at 3.
  const [breakAt = Math.ceil(middle)] = [...text]
    .map((_, at) => at)
    .filter(at => at > 0 && kindOf(text.charAt(at - 1)) !== kindOf(text.charAt(at)))
    .sort((a, b) => Math.abs(a - middle) - Math.abs(b - middle) || a - b);
  return [text.slice(0, breakAt).replace(/[\s/-]+$/, ''), text.slice(breakAt).replace(/^[\s/-]+/, '')].filter(
    Boolean,
  );
}

export const routeNumberTextSize = (lineCount: number) =>
  lineCount > 1 ? { fontSize: 16, lineHeight: 18 } : { fontSize: 20, lineHeight: 24 };
