/** What `scripts/quick-restart.js` offers to tests. */
declare global {
  function keepPackages(): void;
  function collectUncaught(): unknown[];
}

export {};
