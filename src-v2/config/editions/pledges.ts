/** What the company promises its riders: a text key of the promise card. */
export interface Pledge {
  enabled: boolean;
  pledgeTextKey: string;
}

export const SAFETY_PLEDGE_VELKA_ROMBU: Pledge = { enabled: true, pledgeTextKey: 'SafetyPledge' };
export const NO_EXTRA_FARE_PLEDGE: Pledge = { enabled: true, pledgeTextKey: 'NoExtraFarePledge' };
export const DISABLED_PLEDGE: Pledge = { enabled: false, pledgeTextKey: '' };
