export interface SearchBarProps {
  onPressSearchInput(): void;
  haveActiveRides: boolean;
}
