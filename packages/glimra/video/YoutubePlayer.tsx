import { useRef } from 'react';
import YoutubeIframe, { type YoutubeIframeRef } from 'react-native-youtube-iframe';
import { getGlimraBaseUrl } from '../module/service';
import type { YoutubePlayerProps } from './youtube';

export function YoutubePlayer({ videoId, width, height, onReady, onEnded, onError }: YoutubePlayerProps) {
  const player = useRef<YoutubeIframeRef>(null);
  return (
    <YoutubeIframe
      ref={player}
      play
      videoId={videoId}
      width={width}
      height={height}
      initialPlayerParams={{ rel: false }}
      // By default the package loads its page from its author's site. YouTube wants to know who embeds it.
      useLocalHTML
      baseUrlOverride={getGlimraBaseUrl()}
      onReady={() => {
        player.current?.seekTo(0, true);
        onReady();
      }}
      onChangeState={(state: string) => state === 'ended' && onEnded()}
      onError={onError}
    />
  );
}
