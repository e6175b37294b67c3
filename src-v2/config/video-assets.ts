import { buildSetting } from '@/platform/settings/build-settings';

/** Remote videos and the pictures that stand in for them. Without its address a video is only its picture. */
export const VIDEO_ASSETS = {
  ONBOARDING: { videoUrl: buildSetting('VIDEO_ONBOARDING_URL'), thumbnail: 'zv_ic_onboarding_thumb' },
  BUS_STOP: { videoUrl: buildSetting('VIDEO_BUS_STOP_URL'), thumbnail: 'zv_ic_bus_stop' },
  LIVE_JOURNEY_PLACEHOLDER: {
    videoUrl: buildSetting('VIDEO_LIVE_JOURNEY_URL'),
    thumbnail: 'zv_ic_live_journey_placeholder_thumb',
  },
  EMPTY_TICKET_SCREEN: {
    videoUrl: buildSetting('VIDEO_EMPTY_TICKETS_URL'),
    thumbnail: 'zv_ic_empty_ticket_screen_thumb',
  },
  TRANSIT_SCAN: {
    videoUrl: buildSetting('VIDEO_TRANSIT_SCAN_URL'),
    thumbnail: 'zv_ic_transit_scan_thumb',
  },
  TRANSIT_COMPLETE_ANIMATION: {
    videoUrl: buildSetting('VIDEO_TRANSIT_COMPLETE_URL'),
    thumbnail: 'zv_ic_transit_complete_animation_thumb',
  },
};
