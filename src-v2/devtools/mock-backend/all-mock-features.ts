// One line for each feature of the mock backend.
export { accountMock } from './account/account-mock';
export { callsMock } from './calls/calls-mock';
export { chatMock } from './chat/chat-mock';
export { chooseRideMock } from './choose-ride/choose-ride-mock';
export { contentMock } from './content/content-routes';
export { filesMock } from './files/files-mock';
export { miscMock } from './misc-routes';
export { networkMock } from './network/network-mock';
export { paymentsMock } from './payments/payments-mock';
export { phoneMock } from './phone/phone-mock';
export { placesMock } from './places/places-mock';
export { profileMock } from './profile/profile-mock';
export { pushesMock } from './pushes/pushes-mock';
export { rideMock } from './ride/ride-mock';
export { ticketSalesMock } from './tickets/ticket-sales-mock';
export { transitMock } from './transit/transit-mock';
export { tripMock } from './trip/trip-mock';
