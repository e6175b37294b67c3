/*
 * Shows a selection of the city's services in a section and all of them in a sheet. One list of
 * cards is arranged twice: by `arrangeServices` for the section and by `allServiceRows` for the
 * sheet. The two meet in a ref from the shared context: ViewAllCard presents the sheet through it,
 * and a press on a service card dismisses it.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { VelkaTransitVideoBottomSheet } from '../video/VelkaTransitVideoBottomSheet';
import { allServiceRows, arrangeServices } from './arrange-services';
import { EQUAL_SHARE } from './ServiceOptionCard';
import { ServiceRows } from './ServiceRows';
import { selectServices, serviceOptionList } from './service-option-list';
import { serviceTexts as texts } from './service-texts';

/**
 * Stands at the end of the section's rows and takes the same share of the width as a service card.
 * `count` is the length of the whole list, including the cards already in view.
 */
function ViewAllCard({ count }: { count: number }) {
  const theme = useTheme();
  // Its `current` is read at the press and not while rendering, since the sheet is attached only
  // after the first render.
  const { viewAllServicesRef } = useRefsContext();
  return (
    <View style={EQUAL_SHARE}>
      <Pressable
        testID="home_services_view_all"
        eventName="home_services_view_all"
        accessibilityRole="button"
        onPress={() => viewAllServicesRef.current?.present()}
        style={theme.style('flex-1 rounded-2xl bg-surface border border-line p-3')}
      >
        <Text textKey={texts.ViewAll} type="subhead-1" style={{ fontSize: 12 }} />
        <Text textKey={texts.MoreServicesCount} args={[count]} type="body-subtext" style={{ fontSize: 9 }} />
        <View aria-hidden style={theme.style('flex-1 items-center justify-end')}>
          <View style={theme.style('w-10 h-10 rounded-full bg-fill items-center justify-center')}>
            <LineIcon name="grid" size={20} />
          </View>
        </View>
      </Pressable>
    </View>
  );
}

/** The way to the city's other services. */
export function ServiceOptionList({ showTitle }: { showTitle: boolean }) {
  const theme = useTheme();
  const services = useAppSelector(selectServices);
  // The refs come from the context, so components elsewhere in the tree can open or close these
  // sheets without props being passed down.
  const { viewAllServicesRef, velkaTransitVideoBottomSheetModalRef } = useRefsContext();
  // Section and sheet share this list, so they can't differ in their services. If it's empty, the
  // section goes together with its title and padding.
  const cards = serviceOptionList(services);
  // `rows` holds what the section shows. If `hasMore` is false, `last` below is `false` too and no
  // ViewAllCard is drawn.
  const { rows, hasMore } = arrangeServices(cards);
  // Both sheets stand outside the check for cards. They are rendered even without a section, so
  // their refs stay usable for callers elsewhere.
  return (
    <>
      {cards.length > 0 && (
        <View testID="home_services" style={theme.style('px-5 pt-6')}>
          {showTitle && (
            <Text
              textKey={texts.OurServices}
              type="subhead-700"
              accessibilityRole="header"
              style={theme.style('pb-3')}
            />
          )}
          <ServiceRows rows={rows} last={hasMore && <ViewAllCard count={cards.length} />} />
        </View>
      )}
      <PopUpModal
        sheetRef={viewAllServicesRef}
        isScrollable
        showHandle
        backgroundStyle={theme.style('bg-surface rounded-3xl')}
      >
        <View testID="all_services" style={theme.style('px-5 pt-2 pb-8 gap-4')}>
          <Text
            textKey={texts.AllServices}
            type="subhead-700"
            accessibilityRole="header"
            style={{ fontSize: 16 }}
          />
          <ServiceRows rows={allServiceRows(cards)} keepsColumns />
        </View>
      </PopUpModal>
      <VelkaTransitVideoBottomSheet sheetRef={velkaTransitVideoBottomSheetModalRef} />
    </>
  );
}

/** The services as a section of the home screen, which needs no title for them. */
export const HomeServices = () => <ServiceOptionList showTitle={false} />;
