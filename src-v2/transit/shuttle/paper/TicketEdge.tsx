/*
 * Draws a column of small marks along one side of a ticket, at the offsets that `edgeMarkOffsets`
 * gives for its height.
 */
import { StyleSheet, View } from 'react-native';
import { edgeMarkOffsets, MARK_HEIGHT } from './paper-shapes';

/**
 * Also the distance by which the column is moved outwards, so the marks begin right at the
 * ticket's edge.
 */
const MARK_WIDTH = 5;

interface TicketEdgeProps {
  side: 'left' | 'right';
  height: number;
  color: string;
}

/** The teeth that tearing a ticket off its roll leaves along one side. */
export const TicketEdge = ({ side, height, color }: TicketEdgeProps) => (
  <View pointerEvents="none" style={[styles.edge, { [side]: -MARK_WIDTH }]}>
    {edgeMarkOffsets(height).map(top => (
      <View key={top} style={[styles.mark, { top, backgroundColor: color }]} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  edge: { position: 'absolute', top: 0, bottom: 0, width: MARK_WIDTH },
  mark: { position: 'absolute', width: MARK_WIDTH, height: MARK_HEIGHT, borderRadius: 1.5 },
});
