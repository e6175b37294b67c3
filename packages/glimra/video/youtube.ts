import { fieldsOf, textOf } from '../module/answers';
import { getHost } from '../module/service';

export interface YoutubePlayerProps {
  videoId: string;
  width: number;
  height: number;
  onReady: () => void;
  onEnded: () => void;
  onError: () => void;
}

const ADDRESS = /(?:youtu\.be\/|youtube\.com\/(?:embed\/|shorts\/|live\/|watch\?(?:[^#\n]*&)?v=))([^&?#\n]+)/;

/** The id in a video's address. What has none comes back as it is, since it may be a bare id. */
export const extractYouTubeVideoId = (url = '') => ADDRESS.exec(url)?.[1] ?? url;

/** The id ends up in the player's script, so nothing else may pass for one. */
export const isYouTubeVideoId = (text: string) => /^[\w-]+$/.test(text);

export async function getYoutubeMeta(videoId: string) {
  const video = encodeURIComponent(`https://www.youtube.com/watch?v=${videoId}`);
  const response = await getHost().exchange(`https://www.youtube.com/oembed?format=json&url=${video}`);
  if (!response.ok) throw new Error(`YouTube answered ${response.status}`);
  const meta = fieldsOf(await response.json());
  return { title: textOf(meta.title), thumbnail_url: textOf(meta.thumbnail_url) };
}
