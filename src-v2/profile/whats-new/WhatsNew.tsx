/*
 * Shows the news screen: `useGetPostsQuery` fetches the posts, `LoadedContent` deals with the
 * state of that query, and the package's list draws the items with the banner carousel as its
 * header.
 */
import { GlimraBannerCarousel, GlimraMediaList } from '@glimra';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { useGetPostsQuery } from './posts-api';
import { whatsNewTexts } from './whats-new-texts';

/** The operator's banners and posts. */
export function WhatsNew() {
  // Fetches again each time the screen mounts, because a cached result would otherwise be reused
  // and new posts missed.
  const posts = useGetPostsQuery(undefined, { refetchOnMountOrArgChange: true });
  return (
    <Screen titleKey={whatsNewTexts.WhatsNew} scrolls={false} isPadded={false}>
      <LoadedContent query={posts}>
        {items => (
          <GlimraMediaList
            items={items}
            header={<GlimraBannerCarousel screen="WhatsNew" />}
            empty={
              <StateView
                testID="state-empty"
                icon="bell"
                titleKey={whatsNewTexts.NoNewsYet}
                descriptionKey={whatsNewTexts.NewsWillShowHere}
              />
            }
          />
        )}
      </LoadedContent>
    </Screen>
  );
}
