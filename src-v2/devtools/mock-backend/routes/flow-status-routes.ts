/*
 * Reports every flow status as idle and acknowledges events without reading them.
 */
import { createRoute } from '../mock-routes';

export const getFlowStatusRoutes = () => [
  createRoute('GET', '/frontend/flowStatus', { currentStatus: { status: 'IDLE' }, isValueAddNP: false }),
  createRoute('POST', '/frontend/notifyEvent', { result: 'Success' }),
];
