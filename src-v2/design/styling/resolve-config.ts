import palette from 'tailwindcss/colors';
import defaults from 'tailwindcss/defaultConfig';

type Table = Record<string, unknown>;
type Tool = (path: string, fallback?: unknown) => unknown;
type Entry = Table | ((tools: { theme: Tool; colors: unknown; breakpoints(screens: Table): Table }) => Table);

interface Config {
  theme?: { extend?: Record<string, Table> };
  plugins?: unknown[];
}

const breakpoints = (screens: Table) =>
  Object.fromEntries(Object.entries(screens).map(([name, width]) => [`screen-${name}`, width]));

/**
 * Stands in for Tailwind's own function, which works out all 170 tables of a theme at once: with three themes
 * of ours, that held up the first screen. Here a table is worked out when a class first needs it.
 */
// biome-ignore lint/style/noDefaultExport: that is how the package exports its own
export default function resolveConfig({ theme: { extend = {} } = {}, plugins = [] }: Config) {
  const theme: Record<string, Table> = {};
  const look: Tool = (path, fallback) => {
    const [table = '', ...keys] = path.split('.');
    return (
      keys.reduce<unknown>((value, key) => (value as Table | undefined)?.[key], theme[table]) ?? fallback
    );
  };
  for (const [name, entry] of Object.entries<Entry>(defaults.theme as unknown as Record<string, Entry>)) {
    let table: Table | undefined;
    Object.defineProperty(theme, name, {
      enumerable: true,
      get() {
        table ??= {
          ...(typeof entry === 'function' ? entry({ theme: look, colors: palette, breakpoints }) : entry),
          ...extend[name],
        };
        return table;
      },
    });
  }
  return { theme, plugins };
}
