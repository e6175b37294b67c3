export interface SearchBarProps {
  onPressSearchInput(): void;
  /** Off in the plainer home of some cities. */
  showSearchButtonIcon: boolean;
  haveActiveRides: boolean;
}
