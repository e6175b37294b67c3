import { StyleSheet } from 'react-native';

/** The layout that the parts of the ride's header share. Their colours are the theme's. */
export const headingStyles = StyleSheet.create({
  headingContainer: { flexDirection: 'row', gap: 12 },
  titleContainer: { flex: 1 },
  /** The card of any code: its name on one side, its digits on the other. */
  otpContainer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderRadius: 16,
    paddingVertical: 10,
  },
  startOtpContainer: { paddingStart: 16, paddingEnd: 12 },
  startOtpDigits: { flexDirection: 'row', gap: 6 },
  endRideOtpContainer: { paddingHorizontal: 16 },
  endOtpValue: { letterSpacing: 2 },
});
