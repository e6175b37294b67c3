/** Two packages leave errors in the page because their browser side isn't whole. */
export function fillPackageGaps() {
  // When a part that fades out goes with what holds it, the animation package hangs it into the page again, and fails
  // to take it out if anything within it is animated too. What bears this mark it leaves alone.
  Object.assign(HTMLElement.prototype, { removedAfterAnimation: false });

  // The players of sounds and videos don't listen whether the browser plays. Paused before it has begun, it says no.
  const { play } = HTMLMediaElement.prototype;
  HTMLMediaElement.prototype.play = function (this: HTMLMediaElement) {
    const started = play.call(this);
    started.catch(() => undefined);
    return started;
  };
}
