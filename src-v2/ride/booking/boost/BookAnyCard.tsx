/*
 * Draws ride options as a wrapping row of tags and turns a press on one into a new selection.
 * Nothing here holds state: the selected ids, the ids ticked by the app and the ids already
 * pressed come in as props. A press runs from the tag to onTagPress and leaves through two
 * callbacks, so a tag changes its look only when the parent passes new props.
 */
import { View } from 'react-native';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { Image } from '@/design/pictures/Image';
import { Tag } from '@/design/selection/Tag';
import { Badge } from '@/design/text/Badge';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { pictureOf, pictureUrlOf } from '../../search/options/card-pictures';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { toggleVehicleSelection } from './boost-plan';
import { boostTexts } from './boost-texts';

/**
 * The box keeps this size whether a remote image or a drawn picture fills it, so the space for the
 * icon does not depend on the source.
 */
const PICTURE = { width: 42, height: 32 };
/**
 * Serves both as the event name and as the start of each tag's testID, so changing it changes
 * both.
 */
const EVENT = 'looking_for_rides_vehicle_variant';

interface BookAnyCardProps {
  options: readonly PricingItem[];
  selectedIds: readonly string[];
  allowMultipleSelect: boolean;
  /** Options that the app has ticked. Their cards say so until the rider has pressed them. */
  autoSelectedOptions: readonly string[];
  /**
   * These are option ids: each is compared with an option's id to decide whether its pill goes
   * away.
   */
  userInteractedVariants: readonly string[];
  /** Called for every press, also one that changes nothing. */
  onVariantInteraction(id: string): void;
  onOptionSelect(ids: readonly string[]): void;
}

function VehiclePicture({ option }: { option: PricingItem }) {
  // A remote picture wins. The drawn one steps in when there is no URL.
  const url = pictureUrlOf(option);
  return (
    <View aria-hidden style={PICTURE}>
      {url ? (
        <Image image={url} resizeMode="contain" style={PICTURE} />
      ) : (
        <DrawnPicture name={pictureOf(option, [])} />
      )}
    </View>
  );
}

interface BookAnyCardUIProps extends Pick<BookAnyCardProps, 'options' | 'selectedIds'> {
  shouldShowAutoSelectedPill(id: string): boolean;
  onTagPress(id: string): void;
}

function BookAnyCardUI({ options, selectedIds, shouldShowAutoSelectedPill, onTagPress }: BookAnyCardUIProps) {
  const theme = useTheme();
  const t = useTranslate();
  return (
    <View style={theme.style('flex-row flex-wrap gap-x-2 gap-y-3 pt-1')}>
      {options.map(option => {
        // The tier name may be missing, and the empty default keeps toLowerCase from failing. A
        // name such as "Auto Plus" gives a testID ending in "_auto_plus".
        const { id, serviceTierName: name = '' } = option;
        return (
          <View key={id}>
            <Tag
              type="primary"
              text={name}
              icon={<VehiclePicture option={option} />}
              selected={selectedIds.includes(id)}
              testID={`${EVENT}_${name.toLowerCase().replace(/\s+/g, '_')}`}
              eventName={EVENT}
              eventProps={{ name }}
              accessibilityHint={t(boostTexts.SelectedItemsHint, [name])}
              onPress={() => onTagPress(id)}
              style={theme.style('px-3')}
            />
            {shouldShowAutoSelectedPill(id) && (
              <View pointerEvents="none" style={theme.style('absolute -top-[9px] self-center')}>
                <Badge text={t(boostTexts.AutoSelected)} textStyle={{ fontSize: 10, lineHeight: 16 }} />
              </View>
            )}
          </View>
        );
      })}
    </View>
  );
}

/** Ride options as tags, of which the rider ticks one or several. */
export function BookAnyCard({ options, selectedIds, allowMultipleSelect, ...card }: BookAnyCardProps) {
  const onTagPress = (id: string) => {
    // Reported before the selection is worked out, so that a press counts as interaction even when
    // the selection stays as it is.
    card.onVariantInteraction(id);
    const ids = toggleVehicleSelection(selectedIds, id, allowMultipleSelect);
    // Compares references, not contents: the same array coming back means that nothing changed. An
    // equal copy would be passed on to the parent as a change.
    if (ids !== selectedIds) card.onOptionSelect(ids);
  };
  return (
    <BookAnyCardUI
      options={options}
      selectedIds={selectedIds}
      shouldShowAutoSelectedPill={id =>
        card.autoSelectedOptions.includes(id) && !card.userInteractedVariants.includes(id)
      }
      onTagPress={onTagPress}
    />
  );
}
