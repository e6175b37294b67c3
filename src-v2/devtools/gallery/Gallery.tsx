/*
 * Draws a full-size layer over the app with a row of tabs and the page chosen there. Which page is
 * open is kept outside React in `shownPage`: a tab writes its name there, the close button writes
 * `undefined`, and the subscription then renders the gallery again. The name picks a component
 * from `pages`, whose module is fetched the first time it is drawn. Until that has arrived, the
 * tabs stay usable above an empty area.
 */
import { type ComponentType, lazy, Suspense, useSyncExternalStore } from 'react';
import { ScrollView, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { RNPressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type GalleryPage, galleryPages, shownPage } from './shown-page';

/**
 * `lazy` wants a module with a default export, so each named export is wrapped in an object with
 * `default`. The components are made once, at module level: made during a render, they would be
 * new types each time, and React would discard the page's state and suspend again. Because of the
 * `Record` over `GalleryPage`, a new page name doesn't compile until it has an entry here.
 */
const pages: Record<GalleryPage, ComponentType> = {
  texts: lazy(async () => ({ default: (await import('./pages/Texts')).Texts })),
  colors: lazy(async () => ({ default: (await import('./pages/Colors')).Colors })),
  screens: lazy(async () => ({ default: (await import('./pages/Screens')).Screens })),
  buttons: lazy(async () => ({ default: (await import('./pages/Buttons')).Buttons })),
  forms: lazy(async () => ({ default: (await import('./pages/Forms')).Forms })),
  lists: lazy(async () => ({ default: (await import('./pages/Lists')).Lists })),
  notices: lazy(async () => ({ default: (await import('./pages/Notices')).Notices })),
  sheets: lazy(async () => ({ default: (await import('./pages/Sheets')).Sheets })),
  icons: lazy(async () => ({ default: (await import('./pages/Icons')).Icons })),
  vehicles: lazy(async () => ({ default: (await import('./pages/Vehicles')).Vehicles })),
  pictures: lazy(async () => ({ default: (await import('./pages/Pictures')).Pictures })),
  loading: lazy(async () => ({ default: (await import('./pages/Loading')).Loading })),
  journeys: lazy(async () => ({ default: (await import('./pages/Journeys')).Journeys })),
  timetables: lazy(async () => ({ default: (await import('./pages/Timetables')).Timetables })),
  premium: lazy(async () => ({ default: (await import('./pages/Premium')).Premium })),
  fares: lazy(async () => ({ default: (await import('./pages/Fares')).Fares })),
  buses: lazy(async () => ({ default: (await import('./pages/Buses')).Buses })),
  chat: lazy(async () => ({ default: (await import('./pages/Chat')).Chat })),
  waiting: lazy(async () => ({ default: (await import('./pages/Waiting')).Waiting })),
  safety: lazy(async () => ({ default: (await import('./pages/Safety')).Safety })),
  greeting: lazy(async () => ({ default: (await import('./pages/Greeting')).Greeting })),
  questions: lazy(async () => ({ default: (await import('./pages/Questions')).Questions })),
  speed: lazy(async () => ({ default: (await import('./pages/Speed')).Speed })),
};

/** Every control of the design system in all its states, a page for each family. */
export function Gallery() {
  const theme = useTheme();
  // The third argument is the snapshot for server rendering and hydration, where the same getter
  // serves.
  const page = useSyncExternalStore(shownPage.subscribe, shownPage.get, shownPage.get);
  const { top, bottom } = useSafeAreaInsets();
  // This has to stay below the hooks, as React needs the same hooks in the same order whether the
  // gallery is open or closed.
  if (!page) return null;
  const Page = pages[page];

  // The scroll view has the page's name as its key, so another tab mounts a new one that starts at
  // the top instead of keeping the old offset. `Suspense` stands inside it, so a page that is
  // still loading doesn't take the tabs away. The insets are added as padding: the top one to the
  // bar, the bottom one to the scrolled content, so that the last specimen can be scrolled clear
  // of the screen's edge.
  return (
    <View style={theme.style('absolute inset-0 bg-page')}>
      <View
        style={[
          theme.style('flex-row items-start gap-2 px-4 pb-3 bg-surface border-b border-line'),
          { paddingTop: top },
        ]}
      >
        <View role="tablist" style={theme.style('flex-1 flex-row flex-wrap gap-1.5')}>
          {galleryPages.map(name => (
            <RNPressable
              key={name}
              accessibilityRole="tab"
              aria-selected={name === page}
              testID={`gallery-${name}`}
              onPress={() => shownPage.show(name)}
              style={theme.style('px-3 py-1.5 rounded-full', name === page ? 'bg-primary' : 'bg-fill')}
            >
              <Text
                textWithoutTranslation={name.charAt(0).toUpperCase() + name.slice(1)}
                type="body-5"
                tone={name === page ? 'onPrimary' : 'text'}
              />
            </RNPressable>
          ))}
        </View>
        <RNPressable
          accessibilityRole="button"
          accessibilityLabel="Close the gallery"
          testID="gallery-close"
          onPress={() => shownPage.show(undefined)}
          style={theme.style('w-10 h-10 rounded-full items-center justify-center bg-fill')}
        >
          <LineIcon name="close" size={20} />
        </RNPressable>
      </View>
      <ScrollView
        tabIndex={0}
        key={page}
        contentContainerStyle={[theme.style('p-4 gap-6'), { paddingBottom: bottom }]}
      >
        <Suspense fallback={null}>
          <Page />
        </Suspense>
      </ScrollView>
    </View>
  );
}
