import { createRoute } from '../mock-routes';

/** The content service knows no news of any language yet. */
export const getContentRoutes = () => [createRoute('GET', '/api/v2/ui/translation/:language', {})];
