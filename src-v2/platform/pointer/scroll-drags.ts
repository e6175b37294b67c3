/** Whether a list hears that the rider has begun to drag it. */
export const reportsScrollDrags: boolean = true;
