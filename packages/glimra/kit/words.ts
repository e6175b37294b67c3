/** The package's own texts. They are English in every language, like the operator's posts. */
export const words = {
  announcement: 'Announcement',
  poll: 'Poll',
  youSelectedThis: 'You selected this',
  correctAnswer: 'Correct answer',
  like: 'Like',
  liked: 'Liked',
  play: 'Play',
  pause: 'Pause',
  back: 'Back',
  close: 'Close',
  loading: 'Loading',
  videos: 'Videos',
  views: '{0} views',
  cannotPlay: 'This can’t be played right now.',
  youTubeUnreachable: 'YouTube can’t be reached right now.',
};
