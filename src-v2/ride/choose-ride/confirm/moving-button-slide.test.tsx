/*
 * Feeds pan events to the rendered slide and counts how often it books.
 */
import { act, screen } from '@testing-library/react-native/pure';
import { State } from 'react-native-gesture-handler';
import { fireGestureHandler } from 'react-native-gesture-handler/jest-utils';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { MovingButtonSlide } from './MovingButtonSlide';

beforeEach(() => void freshApp());

const touch = { state: State.BEGAN, absoluteX: 60 };
/**
 * `translationX` stays 0, so the way covered shows only between touch and first movement: 300 - 60
 * = 240, beyond the 120 needed on a track of 360. In the second case it is 75 - 60 = 15.
 */
const drag = { state: State.ACTIVE, absoluteX: 300, translationX: 0 };

it.each([
  ['that arrives as one movement books', [touch, drag, { ...drag, state: State.END }], 1],
  ['of a few points books nothing', [touch, { ...drag, absoluteX: 75 }, { ...drag, state: State.END }], 0],
  ['that the system has ended books nothing', [touch, drag, { ...drag, state: State.CANCELLED }], 0],
])('a slide %s', async (_, events, times) => {
  const onComplete = jest.fn();
  const confirm = {
    isEnabled: true,
    isBusy: false,
    areFaresValid: () => true,
    onExpired() {},
    onComplete,
    press() {},
  };
  renderInApp(<MovingButtonSlide label="Book" trackWidth={360} confirm={confirm} />);
  let detector = screen.getByTestId('slide-to-confirm');
  // The gesture is a prop of the detector around the track, so the search climbs from the track to
  // its parents.
  while (!detector.props.gesture && detector.parent) detector = detector.parent;
  // The first gesture is the drag, as `useSlide` lists it before the tap.
  await act(async () => fireGestureHandler(detector.props.gesture.toGestureArray()[0], events));
  // Booking waits for the collapse spring to finish.
  await pass(2000);
  expect(onComplete).toHaveBeenCalledTimes(times);
});
