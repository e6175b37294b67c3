/*
 * Text and icon blocks for the setup's pages, from headings to rows, notes and action lists. The
 * larger ones are built from the smaller: SimpleInfoItem is the row that the info cards and
 * MoreActionsCard repeat, and icons go through TintedIcon for their colour. All of them only
 * display, without state or press handling, and expect text that is already translated.
 */
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { colors } from '@/design/tokens/colors';
import { type SafetyIcon, TintedIcon } from '../art/safety-icons';
import { Card } from './Card';

export const HeroTitle = ({ title }: { title: string }) => (
  <Text
    textWithoutTranslation={title}
    type="title-3"
    accessibilityRole="header"
    style={tailwind.style('max-w-[343px] pt-1')}
  />
);

/**
 * The negative margin takes back part of the gap that SectionHeader sets: on the usual Tailwind
 * scale 16 - 8 leaves 8 between title and subtitle. On its own it moves up towards whatever is
 * above.
 */
export const HeroSubtitle = ({ subtitle }: { subtitle: string }) => (
  <Text textWithoutTranslation={subtitle} type="body-2" tone="muted" style={tailwind.style('-mt-2')} />
);

/**
 * The !! matters: with an empty subtitle, a plain && would put the empty string itself into the
 * View, and React Native wants strings inside Text.
 */
export const SectionHeader = ({ title, subtitle }: { title: string; subtitle?: string }) => (
  <View style={tailwind.style('gap-4')}>
    <HeroTitle title={title} />
    {!!subtitle && <HeroSubtitle subtitle={subtitle} />}
  </View>
);

interface InfoProps {
  title: string;
  description?: string;
  icon?: SafetyIcon;
  /**
   * Without it TintedIcon uses the theme's text colour. It has no effect when there is no icon.
   */
  iconColor?: string;
}

export const SimpleInfoItem = ({ title, description, icon, iconColor }: InfoProps) => (
  <View style={tailwind.style('flex-row gap-3')}>
    {icon && <TintedIcon icon={icon} size={22} color={iconColor} />}
    <View style={tailwind.style('flex-1 gap-0.5')}>
      <Text textWithoutTranslation={title} type="subhead-3" />
      {!!description && <Text textWithoutTranslation={description} type="body" tone="muted" />}
    </View>
  </View>
);

/**
 * The same row inside a Card; use SimpleInfoItem where a card already surrounds it.
 */
export const InfoActionCard = (props: InfoProps) => (
  <Card>
    <SimpleInfoItem {...props} />
  </Card>
);

/**
 * Draws no frame despite its name: it only passes the subtitle on as the row's description.
 */
export const InfoCard = ({ title, subtitle }: { title: string; subtitle?: string }) => (
  <SimpleInfoItem title={title} description={subtitle} />
);

/** A tinted box with something worth knowing. */
export function Note({ icon, text }: { icon?: SafetyIcon; text: string }) {
  // The box and its icon take their warning colours from the theme; only the icon and text vary.
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-3 p-3 rounded-xl bg-warningSoft')}>
      {icon && <TintedIcon icon={icon} size={20} color={theme.warning} />}
      <Text textWithoutTranslation={text} type="body-4" style={theme.style('flex-1')} />
    </View>
  );
}

interface Action {
  /**
   * React key and test id in the grid, and the key for the colour in MoreActionsCard, so it must
   * be unique within a list.
   */
  id: string;
  label: string;
  icon?: SafetyIcon;
}

/**
 * Two tiles per row: 48% twice leaves 4%, which justify-between turns into the gap between them. A
 * third tile would not fit, and the last one of an odd number stands alone on the left. The tiles
 * are plain views and don't react to presses.
 */
export function ActionGrid({ items }: { items: readonly Action[] }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row flex-wrap justify-between gap-y-3 p-3 rounded-2xl bg-fill')}>
      {items.map(({ id, label, icon }) => (
        <View
          key={id}
          testID={`action-${id}`}
          style={theme.style(
            'w-[48%] min-h-[75px] items-center justify-center gap-1 p-2 rounded-xl bg-surface',
          )}
        >
          {icon && <TintedIcon icon={icon} size={25} />}
          <Text
            textWithoutTranslation={label}
            type="body-5"
            numberOfLines={2}
            style={theme.style('text-center')}
          />
        </View>
      ))}
    </View>
  );
}

/**
 * Keyed by action id; renaming an id without changing it here silently turns its icon grey.
 */
const actionColors: Record<string, string> = {
  callPolice: colors.red800,
  siren: colors.yellow650,
  reportSafetyIssue: colors.purple700,
};
const colorOf = (id: string) => actionColors[id] ?? colors.gray400;

/**
 * Goes through the items twice: first as a row of large icons, then as a list with the
 * explanations. Both passes ask colorOf, so an action has the same colour in each. With few items
 * the squares stop growing at max-w-16 and are spread evenly.
 */
export function MoreActionsCard({
  items,
}: {
  /**
   * Stricter than in ActionGrid: the icon is required, since the upper row would otherwise show
   * empty squares.
   */
  items: readonly (Required<Action> & { description: string })[];
}) {
  const theme = useTheme();
  return (
    <Card>
      <View style={theme.style('flex-row justify-evenly gap-2 pb-2')}>
        {items.map(({ id, icon }) => (
          <View
            key={id}
            style={theme.style(
              'flex-1 max-w-16 aspect-square items-center justify-center rounded-2xl bg-page',
            )}
          >
            <TintedIcon icon={icon} size={32} color={colorOf(id)} />
          </View>
        ))}
      </View>
      {items.map(({ id, icon, label, description }) => (
        <SimpleInfoItem
          key={id}
          title={label}
          description={description}
          icon={icon}
          iconColor={colorOf(id)}
        />
      ))}
    </Card>
  );
}
