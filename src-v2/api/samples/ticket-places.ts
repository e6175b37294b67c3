/**
 * Holds a recurring garden and a dated fair as ticket places; the garden object is both the first
 * entry of the list and the subject of the detailed answer.
 */
const garden = {
  closeTimings: '12:30:00',
  description: 'A garden with a glass house, a lake and old trees.',
  faqs: [{ answer: 'Yes, on a leash.', question: 'Are dogs allowed?' }],
  id: 'place-garden',
  isRecurring: true,
  lat: 12.9507,
  lon: 77.5848,
  metadata: [{ key: 'ticketDay', value: 'Monday to Sunday' }],
  name: 'Botanical garden',
  openTimings: '00:30:00',
  placeType: 'HeritageSite',
  platformFee: { tag: 'Percentage', contents: 2 },
  pricingOnwards: 30,
  status: 'Active',
  termsAndConditions: ['A ticket is for one visit.'],
  venue: 'Mavalli, Bangalore',
};

/**
 * The platform fees differ in kind, told apart by tag: Percentage with 2 for the garden, Flat with
 * 20 for the fair.
 */
export const ticketPlaces = [
  garden,
  {
    endDate: '2026-04-05',
    id: 'place-fair',
    isRecurring: false,
    name: 'Spring fair',
    placeType: 'Other',
    platformFee: { tag: 'Flat', contents: 20 },
    startDate: '2026-04-03',
    status: 'ComingSoon',
  },
];

/**
 * The hall points back through ticketPlaceId, which must equal the garden's id, 'place-garden'.
 */
export const ticketPlace = {
  subPlaces: [
    {
      createdAt: '2025-01-01T00:00:00Z',
      id: 'glass-house',
      isActive: true,
      name: 'Glass house',
      rules: [{ timezone: 330 }],
      subPlaceType: 'Hall',
      ticketPlaceId: 'place-garden',
      updatedAt: '2025-01-01T00:00:00Z',
    },
  ],
  ticketPlace: garden,
};
