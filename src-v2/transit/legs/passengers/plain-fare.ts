import type { CategoryInfoResponse } from '@/api/entities/transit/transit-bookings';

/** A fare without categories, as the one category that the totals can count. */
export const asAdultFare = (
  price: CategoryInfoResponse['categoryPrice'] = { amount: 0, currency: 'INR' },
): CategoryInfoResponse[] => [
  {
    categoryId: 'ADULT',
    categoryName: 'ADULT',
    categoryPrice: price,
    categoryOfferedPrice: price,
    categorySelectedQuantity: 1,
  },
];
