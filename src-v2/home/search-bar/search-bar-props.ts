export interface SearchBarProps {
  testID?: string;
  onPressSearchInput(): void;
  /** Off in the plainer home of some cities. */
  showSearchButtonIcon: boolean;
  haveActiveRides: boolean;
}
