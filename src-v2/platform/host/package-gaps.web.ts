/** Two packages leave errors in the page because their browser side isn't whole. */
export function fillPackageGaps() {
  // When the parent of a fading element is removed, the animation package puts the element back into the
  // page. It then fails to remove the element if anything within is animated too. It leaves marked elements
  // alone.
  Object.assign(HTMLElement.prototype, { removedAfterAnimation: false });

  // The players of sounds and videos ignore the promise that `play` returns. It rejects when the player is
  // paused before it has begun.
  const { play } = HTMLMediaElement.prototype;
  HTMLMediaElement.prototype.play = function (this: HTMLMediaElement) {
    const started = play.call(this);
    started.catch(() => undefined);
    return started;
  };
}
