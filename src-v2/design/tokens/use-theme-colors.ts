import { useConfigContext } from '@/config/ui-config/ConfigProvider';

/** The colours of the running edition and theme. */
export const useThemeColors = () => useConfigContext().get('themeColors');
