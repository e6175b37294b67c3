export interface SnackbarOptions {
  /** Shown as it is. */
  message: string;
  action?: { label: string; onPress: () => void };
  backgroundColor?: string;
  /** Milliseconds. */
  duration?: number;
  /** Stays until it is dismissed or replaced. */
  persist?: boolean;
  actionTextColor?: string;
  headingTextColor?: string;
}

export interface SnackbarHost {
  show: (options: SnackbarOptions) => number;
  dismiss: (id: number) => void;
}

const noHost: SnackbarHost = { show: () => -1, dismiss: () => undefined };
let host = noHost;

/** Puts the host of the app's snackbars in place until the returned function is called. */
export function installSnackbarHost(installed: SnackbarHost): () => void {
  host = installed;
  return () => {
    if (host === installed) host = noHost;
  };
}

/** Shows a notice at the top of the app in place of any other. Gives its id, or -1 before the app stands. */
export const showSnackbar = (options: SnackbarOptions) => host.show(options);
export const dismissSnackbar = (id: number) => host.dismiss(id);

const snackbar: SnackbarHost = { show: showSnackbar, dismiss: dismissSnackbar };
/** @public No screen uses it: `showSnackbar` needs no hook. */
export const useSnackbar = () => snackbar;
