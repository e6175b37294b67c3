/**
 * An open payment page gets each back press first, and says whether it took it. Payments live on a higher floor, so
 * they put their page in here when they load.
 */
export const paymentPage = { takesBackPress: (): boolean => false };
