export interface WheelProps<Value extends string | number> {
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange(value: Value): void;
  /** What is chosen with it, for screen readers. */
  label: string;
  /** Its share of the row's width. */
  flex?: number;
  testID?: string;
}

export const WHEEL_ITEM_HEIGHT = 44;
