import { type ComponentType, lazy, Suspense, useSyncExternalStore } from 'react';
import { ScrollView, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { RNPressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { type GalleryPage, galleryPages, shownPage } from './shown-page';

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
  speed: lazy(async () => ({ default: (await import('./pages/Speed')).Speed })),
};

/** Every control of the design system in all its states, a page for each family. */
export function Gallery() {
  const page = useSyncExternalStore(shownPage.subscribe, shownPage.get, shownPage.get);
  const { top, bottom } = useSafeAreaInsets();
  if (!page) return null;
  const Page = pages[page];

  return (
    <View style={tailwind.style('absolute inset-0 bg-neutral200')}>
      <View
        style={[
          tailwind.style('flex-row items-start gap-2 px-4 pb-3 bg-white border-b border-neutral400'),
          { paddingTop: top },
        ]}
      >
        <View style={tailwind.style('flex-1 flex-row flex-wrap gap-1.5')}>
          {galleryPages.map(name => (
            <RNPressable
              key={name}
              accessibilityRole="tab"
              aria-selected={name === page}
              testID={`gallery-${name}`}
              onPress={() => shownPage.show(name)}
              style={tailwind.style(
                'px-3 py-1.5 rounded-full',
                name === page ? 'bg-neutral900' : 'bg-neutral300',
              )}
            >
              <Text
                textWithoutTranslation={name.charAt(0).toUpperCase() + name.slice(1)}
                type="body-5"
                style={tailwind.style(name === page ? 'text-white' : 'text-neutral900')}
              />
            </RNPressable>
          ))}
        </View>
        <RNPressable
          accessibilityRole="button"
          accessibilityLabel="Close the gallery"
          testID="gallery-close"
          onPress={() => shownPage.show(undefined)}
          style={tailwind.style('w-10 h-10 rounded-full items-center justify-center bg-neutral300')}
        >
          <LineIcon name="close" size={20} />
        </RNPressable>
      </View>
      <ScrollView key={page} contentContainerStyle={[tailwind.style('p-4 gap-6'), { paddingBottom: bottom }]}>
        <Suspense fallback={null}>
          <Page />
        </Suspense>
      </ScrollView>
    </View>
  );
}
