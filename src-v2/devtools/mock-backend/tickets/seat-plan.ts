/*
 * Lays out the seats of a premium bus, 8 rows with two seats on either side of an aisle, and turns
 * seat labels into ids and back.
 */
import type { Seat, SeatLayout } from '@/api/entities/transit/seat-layouts';

const ROWS = 8;
/** How often a booked seat can be moved to another trip. */
export const RESCHEDULES = 2;

/** The middle column is the aisle. */
const COLUMNS = { A: 0, B: 1, C: 3, D: 4 };

/**
 * Inverse of seatLabelOf; both must keep the same prefix.
 */
export const seatIdOf = (label: string) => `mock-seat-${label}`;
export const seatLabelOf = (id: string) => id.replace('mock-seat-', '');

/** The seats of every premium bus. */
export function seatPlan(): { seatLayout: SeatLayout; seats: Seat[] } {
  const made = '2024-01-01T00:00:00Z';
  const common = {
    createdAt: made,
    updatedAt: made,
    merchantId: 'mock-merchant',
    merchantOperatingCityId: 'mock-bangalore',
  };
  const seatLayout = { ...common, id: 'mock-seat-layout', name: '2 + 2', rows: ROWS, columns: 5 };
  const seats = Array.from({ length: ROWS }, (_, rowNo) =>
    Object.entries(COLUMNS).map(([letter, colNo]): Seat => {
      // Row numbers start at 0 but labels at 1, so rowNo 3 with B gives '4B'. Columns 0 and 4 are
      // windows, and column 2 has no seat.
      const seatLabel = `${rowNo + 1}${letter}`;
      return {
        ...common,
        id: seatIdOf(seatLabel),
        seatLabel,
        rowNo,
        colNo,
        seatLayoutId: seatLayout.id,
        isBookable: true,
        isLadiesOnly: rowNo === 0,
        seatType: colNo % 4 === 0 ? 'WINDOW' : 'AISLE',
      };
    }),
  );
  return { seatLayout, seats: seats.flat() };
}
