/**
 * Pairs a bare number with its currency or its unit.
 */
export const inr = (amount: number) => ({ amount, currency: 'INR' });
export const metres = (value: number) => ({ unit: 'Meter', value });
