interface GateArea {
  specialLocationId: string;
  gateId: string;
}

/** The gate that an option's area names: "Pickup_", the zone's id, "_Gate_", the gate's id. */
export function parseGateArea(area?: string): GateArea | undefined {
  const [, specialLocationId, gateId] = area?.match(/^Pickup_(.+)_Gate_(.+)$/) ?? [];
  return specialLocationId && gateId ? { specialLocationId, gateId } : undefined;
}
