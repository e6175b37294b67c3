import { useEffect, useRef } from 'react';

/** So long a finger needs from the look at a row to the press. */
const AIMING_MS = 500;

interface Aiming<Row> {
  rows: readonly Row[];
  idOf(row: Row): string;
  /** What the rider has typed and chosen. New rows for a new question haven't moved. */
  question: string;
}

/**
 * Answers that come late move the rows of a list. For half a second after that, a press counts for
 * the row that stood there before.
 */
export function useAimedRow<Row>({ rows, idOf, question }: Aiming<Row>) {
  const shown = useRef({ rows, question, before: rows, movedAt: 0 });
  const touched = useRef<{ on: string | undefined; meant: Row | undefined }>(undefined);

  useEffect(() => {
    const last = shown.current;
    if (question !== last.question) shown.current = { rows, question, before: rows, movedAt: 0 };
    else if (last.rows.some((row, i) => rows[i] && idOf(row) !== idOf(rows[i])))
      shown.current = { rows, question, before: last.rows, movedAt: Date.now() };
    else shown.current = { ...last, rows };
  });

  const idAt = (index: number) => {
    const row = rows[index];
    return row && idOf(row);
  };
  return {
    /** The finger comes down. Rows that move from now on change nothing. */
    touch(index: number) {
      const { before, movedAt } = shown.current;
      const seen = Date.now() - movedAt < AIMING_MS ? before : rows;
      touched.current = { on: idAt(index), meant: seen[index] };
    },
    /**
     * The row that a press counts for. A screen reader or a voice presses without a
     * touch, and means the row itself.
     */
    pressed(index: number) {
      const touch = touched.current;
      touched.current = undefined;
      return touch && touch.on === idAt(index) ? touch.meant : rows[index];
    },
  };
}
