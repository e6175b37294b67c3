/*
 * Lays the facts side by side, each a label over a value, with a divider between neighbours. A
 * fact with an infoKey gets its label wrapped in TicketFactInfo, the others show plain text. The
 * parent holds the one open key and passes it down, so at most one bubble is open, and presses go
 * back up through onToggleInfo. While loading, the labels stay and a shimmer stands in for each
 * value.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { Shimmer } from '@/design/loading/Shimmer';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { TicketFactInfo } from './TicketFactInfo';

export interface TicketFact {
  /**
   * Unique within the row: it is the React key, ends the test id, is compared with openInfoKey and
   * tells which fact is the last.
   */
  key: string;
  labelKey: DefinedTextKey;
  value: string;
  icon: LineIconName;
  /** An explanation, which a press on the label opens. */
  infoKey?: DefinedTextKey;
}

interface TicketFactRowProps {
  facts: readonly TicketFact[];
  /** For narrow screens. */
  compact: boolean;
  isLoading: boolean;
  /**
   * Undefined while no bubble is open.
   */
  openInfoKey?: string;
  onToggleInfo(factKey: string): void;
}

/** The facts that staff and riders look for, between two rules. */
export function TicketFactRow({ facts, compact, isLoading, openInfoKey, onToggleInfo }: TicketFactRowProps) {
  const theme = useTheme();
  // Whether a fact is the last is found by its key. For shuttle, riders and pickup only pickup
  // matches, so its bubble of 186 is aligned to the label's end and grows back into the row.
  const label = ({ key, labelKey, infoKey }: TicketFact) => {
    const text = (
      <Text
        textKey={labelKey}
        type="body-7"
        tone="muted"
        numberOfLines={1}
        style={[styles.label, { fontSize: compact ? 10 : 11 }]}
      />
    );
    if (!infoKey) return text;
    return (
      <TicketFactInfo
        labelKey={labelKey}
        infoKey={infoKey}
        factKey={key}
        isOpen={openInfoKey === key}
        isAtEnd={key === facts.at(-1)?.key}
        onToggle={onToggleInfo}
      >
        {text}
      </TicketFactInfo>
    );
  };
  return (
    <View style={styles.row}>
      {facts.map((fact, index) => (
        <Fragment key={fact.key}>
          {index > 0 && <View style={styles.divider} />}
          {/* The first facts lie above the later ones, so that an open bubble isn't covered. */}
          <View testID={`ticket-fact-${fact.key}`} style={{ zIndex: facts.length - index }}>
            {label(fact)}
            {isLoading ? (
              <Shimmer width={64} height={16} wrapperStyle="mt-1.5" />
            ) : (
              <View style={theme.style('flex-row items-center gap-1.5')}>
                <LineIcon name={fact.icon} size={compact ? 12 : 18} />
                <Text
                  textWithoutTranslation={fact.value}
                  type="callout"
                  numberOfLines={1}
                  style={[styles.value, { fontSize: compact ? 15 : 18 }]}
                />
              </View>
            )}
          </View>
        </Fragment>
      ))}
    </View>
  );
}

const RULE = '#262527';

/**
 * The row's height of 66 is repeated as FACT_ROW_HEIGHT in TicketBody, which subtracts it to size
 * the paper's head. Change both together.
 */
const styles = StyleSheet.create({
  row: {
    height: 66,
    marginHorizontal: 25,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: RULE,
  },
  divider: { width: 1, height: 34, backgroundColor: '#D5DBE4' },
  label: { lineHeight: 16, letterSpacing: 1, textTransform: 'uppercase' },
  value: { lineHeight: 26 },
});
