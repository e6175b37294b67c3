/*
 * Checks how the raw configuration of a banner turns into what a press opens and into the words
 * that name it. Both tests are tables of input and expected result, so a new case is a new row.
 */
import { pressOf, subjectOf } from './banner-press';

/**
 * Complete enough to be an offer. The rows spread it and change one field, so the outcome depends
 * on that field.
 */
const invitation = { modalRef: 'ulvoModalRef', title: 'Ride with friends', buttonText: 'Invite' };
/**
 * Has the two fields an offer's press needs, a known type and a string url. The row that gives
 * only a string in its place expects the offer without a press.
 */
const link = { type: 'openUrl', url: 'https://rombu.example' };

it.each([
  ['nothing without an action', {}, undefined],
  [
    'the newer action alone',
    { onClick: { actionName: 'old' }, onClickV2: { actionName: 'shareApp' } },
    { opens: 'action', action: { actionName: 'shareApp' } },
  ],
  [
    'a promotion in its sheet',
    { onClick: { actionName: 'openModal', actionData: { modalRef: 'carouselModalRef' } } },
    { opens: 'promotion', sheet: 'carouselModalRef' },
  ],
  ['no promotion without a sheet', { onClick: { actionName: 'openModal', actionData: {} } }, undefined],
  [
    'an offer with its link',
    { onClick: { actionName: 'openUlvoModal', actionData: { ...invitation, onButtonPress: link } } },
    { opens: 'offer', offer: { title: invitation.title, onButtonPress: link } },
  ],
  [
    'an offer whose button knows no such press',
    { onClick: { actionName: 'openUlvoModal', actionData: { ...invitation, onButtonPress: 'openUrl' } } },
    { opens: 'offer', offer: { onButtonPress: undefined } },
  ],
  [
    'no offer without a button',
    { onClick: { actionName: 'openUlvoModal', actionData: { ...invitation, buttonText: undefined } } },
    undefined,
  ],
  [
    'no offer in an unknown sheet',
    { onClick: { actionName: 'openUlvoModal', actionData: { ...invitation, modalRef: 'toString' } } },
    undefined,
  ],
])('a banner opens %s', (_, item, press) => {
  // Compares just the fields a row lists, so a promotion may also carry its data. A field listed
  // as undefined must really be undefined.
  if (press) expect(pressOf(item)).toMatchObject(press);
  else expect(pressOf(item)).toBeUndefined();
});

// A sheet is named by its title and a place by its name. Data that is a plain string has neither,
// so there is no subject.
it.each([
  [{ actionName: 'openModal', actionData: { title: 'Festival week' } }, 'Festival week'],
  [{ actionName: 'destination', actionData: { lat: 13.2, name: 'Airport' } }, 'Airport'],
  [{ actionName: 'openDeepLink', actionData: 'rombu://offers' }, undefined],
])('a banner is called by what it opens: %j', (onClick, subject) => {
  expect(subjectOf({ onClick })).toBe(subject);
});
