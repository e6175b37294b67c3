/*
 * Lists the steps of the journey and leads the rider from a step to a correction of it. A press on
 * a card stores that leg in edited and opens the update sheet, whose answer goes to
 * handleLegUpdate. The station sheet then has its own leg, derived from the same state, and its
 * answer goes to handleMetroStationConfirm. Closing the station sheet clears edited, after which
 * both sheets fall back to legs taken from the context.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { type SharedSheetRef, useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { findLeg, type LiveJourneyLeg } from '../../journey/live-leg';
import type { LegOrder } from '../../legs/leg-order';
import type { JourneyHandlerContext } from '../../live/engine/handlers/handler-context';
import {
  handleLegUpdate,
  handleMetroStationConfirm,
  legToBoard,
} from '../../live/engine/handlers/leg-handlers';
import {
  buildTrackLostJourneyProps,
  type OverviewUITransitType,
} from '../../live/engine/props/overview-props';
import { screenTexts as texts } from '../../live/screen-texts';
import { StatusTile } from '../pieces/status-look';
import { getTransitHeading } from '../pieces/step-words';
import { PopUpModalConfig } from './PopUpModalConfig';
import { MetroConfirmLocation, UpdateTransitBottomSheet } from './UpdateTransitBottomSheet';

interface TimelineCardProps {
  step: OverviewUITransitType;
  isCurrent: boolean;
  isPredicted: boolean;
  onPress(): void;
}

/**
 * A step without isShowUpdate stays in the list but can't be pressed. A completed step shows a
 * tick in place of any mark, even if it is also the current or predicted one.
 */
function TimelineCard({ step, isCurrent, isPredicted, onPress }: TimelineCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  // The current step wins over a prediction: a card that is both says StepNow. With neither, the
  // value is false or undefined and no mark is drawn.
  const mark = isCurrent ? texts.StepNow : isPredicted && texts.StepLikely;
  return (
    <Pressable
      testID={`journey-step-${step.legOrder}`}
      eventName="journey-step"
      accessibilityRole="button"
      disabled={!step.isShowUpdate}
      onPress={onPress}
      style={theme.style(
        'flex-row items-center gap-3 p-3 rounded-2xl border-2',
        isCurrent ? 'border-primary' : 'border-fill',
      )}
    >
      <StatusTile kind={step.type} size={38} />
      <View style={theme.style('flex-1')}>
        <Text
          {...getTransitHeading({ ...step, place: step.toLocation ?? '' })}
          type="body-700"
          tone={step.isJourneyComplete ? 'muted' : 'text'}
        />
        {!!step.fromLocation && (
          <Text
            textKey={texts.FromStop}
            args={[step.fromLocation]}
            type="body-4"
            tone="muted"
            numberOfLines={1}
          />
        )}
      </View>
      {step.isJourneyComplete ? (
        <View accessible role="img" accessibilityLabel={t(texts.Done)}>
          <LineIcon name="check" size={20} color={theme.success} />
        </View>
      ) : (
        mark && (
          <Text
            textKey={mark}
            type="body-7"
            tone="info"
            style={theme.style('px-2 py-1 rounded-full overflow-hidden bg-infoSoft')}
          />
        )
      )}
    </Pressable>
  );
}

interface JourneyListBottomSheetProps {
  /**
   * Opens the list itself. The two sheets beside it are opened through refs of the shared context.
   */
  sheetRef: SharedSheetRef;
  context: JourneyHandlerContext;
  /** The leg that the rider is most likely on, going by a poor fix. */
  predictedLeg?: LiveJourneyLeg;
}

/** All steps of the journey, in which the rider corrects where they are. */
export function JourneyListBottomSheet({ sheetRef, context, predictedLeg }: JourneyListBottomSheetProps) {
  const t = useTranslate();
  const { liveJourneyUpdateTransitBottomSheetRef } = useRefsContext();
  const { allLegs, currentLeg } = context;
  // Holds the leg's order and not the leg, so that each render finds the newest data for it in
  // allLegs.
  const [edited, setEdited] = useState<{ legOrder: LegOrder; needsStation?: boolean }>();
  // The current leg stands in before a card is pressed, after the station sheet has closed, and
  // when the stored order no longer matches a leg.
  const editedLeg = findLeg(allLegs, edited?.legOrder) ?? currentLeg;
  // The station question is about the edited leg only if the rider has just said that they are
  // riding it. Otherwise it is about the leg that legToBoard finds, or the current leg if there is
  // none.
  const boardedLeg = edited?.needsStation ? editedLeg : (legToBoard(context) ?? currentLeg);
  // Sets the leg along with opening the sheet, so that its options belong to the card that was
  // pressed. This also drops needsStation from an earlier answer.
  const edit = (legOrder: LegOrder) => {
    setEdited({ legOrder });
    liveJourneyUpdateTransitBottomSheetRef.current?.present();
  };
  return (
    <>
      <PopUpModalConfig
        testID="journey-list"
        sheetRef={sheetRef}
        title={t(texts.YourJourneyPlan)}
        message={t(texts.TapWhereYouAre)}
      >
        {buildTrackLostJourneyProps(allLegs).map(step => (
          <TimelineCard
            key={step.legOrder}
            step={step}
            isCurrent={step.legOrder === currentLeg.staticInfo.legOrder}
            isPredicted={step.legOrder === predictedLeg?.staticInfo.legOrder}
            onPress={() => edit(step.legOrder)}
          />
        ))}
      </PopUpModalConfig>
      <UpdateTransitBottomSheet
        leg={editedLeg}
        onLegUpdate={update => {
          // Recorded before the handler runs, so that a station sheet shown next asks about this
          // leg. INVEHICLE on a leg with a lineColor sets needsStation; WAITING on the same leg,
          // or INVEHICLE on one without a lineColor, leaves it false.
          setEdited({
            legOrder: update.legOrder,
            needsStation: update.status === 'INVEHICLE' && !!editedLeg.staticInfo.lineColor,
          });
          // The update carries its own legOrder, which can differ from that of context.currentLeg.
          handleLegUpdate(update, context);
        }}
      />
      <MetroConfirmLocation
        leg={boardedLeg}
        onStationConfirm={station =>
          handleMetroStationConfirm(boardedLeg.staticInfo.legOrder, station, context)
        }
        onClose={() => setEdited(undefined)}
      />
    </>
  );
}
