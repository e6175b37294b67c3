let isWaiting = false;
let answerer: (() => void) | undefined;

function deliver() {
  if (!isWaiting || !answerer) return;
  isWaiting = false;
  answerer();
}

/** Keeps a press on "Where are you going?" until the home screen is there to answer it. */
export const earlyPress = {
  note() {
    isWaiting = true;
    deliver();
  },
  /** Returns a function that ends the answering. */
  answer(open: () => void) {
    answerer = open;
    deliver();
    return () => {
      if (answerer === open) answerer = undefined;
    };
  },
};
