/** What the promise card promises. */
export interface Pledge {
  enabled: boolean;
  pledgeText: string;
}

export const SAFETY_PLEDGE_VELKA_ROMBU: Pledge = {
  enabled: true,
  pledgeText: 'Every driver is verified, every trip can be shared, and help is one tap away.',
};

export const NO_EXTRA_FARE_PLEDGE: Pledge = {
  enabled: true,
  pledgeText: 'You pay the fare you see. Drivers never ask for more.',
};

export const DISABLED_PLEDGE: Pledge = { enabled: false, pledgeText: '' };
