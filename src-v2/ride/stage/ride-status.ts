/** How far a booked ride is for the rider. The backend knows fewer stages. */
export enum RideStatus {
  CAB_IS_ARRIVING,
  CAB_IS_WAITING_FOR_YOU,
  CAB_HAS_ARRIVED,
  CAB_IS_LEAVING_SOON,
  WAITING_CHARGES_APPLY_NOW,
  BRIDGE_TO_DESTINATION,
  RIDE_STARTED,
  YOUR_RIDE_IS_ASSIGNED,
  IS_ON_THE_WAY,
  IS_YOUR_DRIVER,
  OTP_RIDE_ASSIGNED,
  WAY_TO_STOP,
  STOP_ARRIVED,
  WAITING_AT_STOP,
  STOP_WAITING_CHARGE_APPLY_NOW,
  INTER_CITY,
  RENTAL,
  NONE,
  ON_THE_WAY_HOME,
  /** It must be over by now, and nobody has told this phone. */
  END_UNHEARD,
  /** The same of a ride on which the rider was last seen on the road. */
  END_UNHEARD_ON_ROAD,
  /** The rider has sent the driver away, and waits for another one. */
  DRIVER_SENT_AWAY,
}
