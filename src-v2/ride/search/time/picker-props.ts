/*
 * Props shared by both picker bodies, so that either can be rendered.
 */
import type { ClockChoice } from './clock-choice';
import type { TimeWindow } from './pickup-window';

export interface PickerBodyProps {
  window: TimeWindow;
  choice: ClockChoice;
  onChange(choice: ClockChoice): void;
}
