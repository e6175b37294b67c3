/*
 * Holds the state of one refund sheet: whether it shows, and the refund it shows. Opening logs a
 * view, stores the data and then shows the sheet; closing only hides it, and the data goes once
 * the slide is over. The app's config decides if views and closings are logged.
 */
import { useEffect, useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import type { RefundData } from './refund-data';

/** The sheet keeps its content while it slides away. */
const REFUND_MODAL_ANIMATION_DELAY_MS = 300;

const viewEvents = {
  RIDE: 'USER_VIEWED_REFUND_MODAL_MY_RIDES',
  BOOKING_DEPOSIT: 'USER_VIEWED_REFUND_MODAL_MY_RIDES',
  PASS: 'USER_VIEWED_REFUND_MODAL_PASS',
  JOURNEY: 'USER_VIEWED_REFUND_MODAL_BOOKING_DETAILS',
} as const;

/** A screen's refund sheet: `<RefundStatusModal {...useRefundModal()} />` */
export function useRefundModal() {
  const isTracked = useAppSelector(state => selectAppConfig(state).uiConfig.enableRefundStatusTracking);
  const [isVisible, setIsVisible] = useState(false);
  const [refundData, setRefundData] = useState<RefundData>();
  // Runs after each change of visibility. Reopening within the 300 ms cancels the timer; without
  // that, it would wipe the data of the refund just opened.
  useEffect(() => {
    if (isVisible) return;
    const timer = setTimeout(() => setRefundData(undefined), REFUND_MODAL_ANIMATION_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isVisible]);

  const openModal = (data: RefundData) => {
    const { refundAmount: refund_amount, refundStatus: refund_status, entityType: entity_type } = data;
    if (isTracked) logEvent(viewEvents[entity_type], { refund_amount, refund_status, entity_type });
    setRefundData(data);
    setIsVisible(true);
  };
  const closeModal = () => {
    // The data outlives the closing by a moment, so its status and type can still be logged here.
    if (isTracked && refundData)
      logEvent('USER_CLOSED_REFUND_MODAL', {
        refund_status: refundData.refundStatus,
        entity_type: refundData.entityType,
      });
    setIsVisible(false);
  };
  return { isVisible, refundData, openModal, closeModal, isRefundTrackingAvailable: isTracked };
}
