/*
 * Tests how the rider and the driver reach each other: by chat, with a photo, a refused message
 * and a broken network, and by calls in both directions. The driver's side and the failures are
 * played through turn, while the rider's side is pressed and typed on the page. The first test
 * keeps adding to one conversation, and its later checks count the messages. The last test repeats
 * the main steps on a small window, where the microphone hasn't been granted.
 */
import { expect, type Page, test } from '@playwright/test';
import { picture } from './kit/picture';
import { startStory } from './kit/story';
import { turn } from './kit/turn';

/**
 * Takes the last match in the document, because a click on a locator that matches several elements
 * would fail.
 */
const press = (page: Page, testId: string) => page.getByTestId(testId).last().click();
const chat = (page: Page) => page.getByTestId('chat-messages');

async function write(page: Page, text: string) {
  await page.getByTestId('chat-input').fill(text);
  await page.keyboard.press('Enter');
}

/** A photo as large as a phone's. */
async function largePhoto(page: Page) {
  const address = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 3000, height: 2000 });
    const pen = canvas.getContext('2d') as CanvasRenderingContext2D;
    // The bands begin at 0, 750 and 1500, so the last would end at 2250 and is cut off at the
    // canvas height of 2000. The whole photo is covered.
    for (const [i, colour] of ['#8ec5f5', '#d9b382', '#5b6470'].entries()) {
      pen.fillStyle = colour;
      pen.fillRect(0, i * 750, 3000, 750);
    }
    return canvas.toDataURL('image/png');
  });
  // The canvas hands over a data URL, in which the base64 text follows the comma. It is decoded
  // here, outside the browser, into the form that setFiles takes.
  return {
    name: 'gate.png',
    mimeType: 'image/png',
    buffer: Buffer.from(address.split(',')[1] ?? '', 'base64'),
  };
}

test('the rider chats with the driver, also offline, and finds it all after a reload', async ({ page }) => {
  await startStory(page, 'driver-on-the-way');
  await expect(page.getByTestId('driver-highlight')).toBeVisible();
  await picture(page, 'chat-menu');
  await press(page, 'chat-entry-button');
  await picture(page, 'chat-empty');
  await page.getByText('Where are you?').click();
  await expect(chat(page)).toContainText('I’ll be there in two minutes');
  // From here on the driver doesn't answer. Further replies would upset the message counts of 4
  // and 5 below.
  await turn(page, 'setSwitch', 'driverIsSilent', true);

  await press(page, 'chat-camera-button');
  await picture(page, 'chat-photo-source');
  const photo = await largePhoto(page);
  // The wait begins before the press that opens the chooser, or the event could be missed.
  // Awaiting it on this line would hang, since the press comes after it.
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'chat-photo-picker-gallery');
  await (await chooser).setFiles(photo);
  // The photo was drawn 3000 pixels wide, so a width of 1280 shows that the bubble holds a reduced
  // copy.
  await expect(page.getByTestId('chat-image-bubble').locator('img')).toHaveJSProperty('naturalWidth', 1280);
  await press(page, 'chat-image-bubble');
  await press(page, 'chat-image-preview-backdrop');
  // The preview keeps the focus until it has faded.
  await expect(page.getByTestId('chat-image-preview-backdrop')).toHaveCount(0);

  await turn(page, 'setSwitch', 'chatWriteIsRefused', true);
  await write(page, 'At the blue gate');
  await expect(page.getByText('Your message wasn’t sent')).toBeVisible();
  // A refused message stays in the input, which is why the send button below can send it again
  // without any typing.
  await expect(page.getByTestId('chat-input')).toHaveValue('At the blue gate');
  await picture(page, 'chat-refused');

  await turn(page, 'setSwitch', 'network', 'broken');
  await press(page, 'chat-send-button');
  await expect(chat(page)).toContainText('Sending…');
  await page.goto('/');
  // The network is mended only once the app is running again, so the unsent message has to live
  // through the page load.
  await page.waitForFunction(() => 'riderDevtools' in globalThis);
  await turn(page, 'setSwitch', 'network', 'okay');
  // The four are the rider's question, the driver's answer, the photo and the message about the
  // gate. The driver's next message makes five.
  await expect.poll(() => turn(page, 'chatMessages')).toHaveLength(4);

  await turn(page, 'driverWrites');
  await expect(page.getByTestId('chat-bar')).toContainText('I’m stuck in traffic');
  await picture(page, 'chat-bar');
  await press(page, 'floating-chat-bar-arrow-button');
  await expect(page.getByTestId(/^chat-message-/)).toHaveCount(5);
  await picture(page, 'chat-conversation');
  await page.goBack();
  await expect(page.getByTestId('chat-card')).toBeHidden();
  await expect(page.getByTestId('ride-screen')).toBeVisible();
});

test('the rider calls in the app, and takes the driver’s call', async ({ page, context }) => {
  // The small phone test below makes no such grant, and there an accepted call ends at the notice
  // about the microphone.
  await context.grantPermissions(['microphone', 'geolocation']);
  await startStory(page, 'driver-arrived');
  await turn(page, 'setSwitch', 'voiceTokenIsRefused', true);
  await press(page, 'floating_menu_call');
  await press(page, 'call_driver_in_app');
  await expect(page.getByText('The call couldn’t be set up')).toBeVisible();
  await picture(page, 'call-sheet');

  await turn(page, 'setSwitch', 'voiceTokenIsRefused', false);
  await press(page, 'call_driver_in_app');
  // The call's clock is running, so the pattern accepts anything from 00:00 to 00:09.
  await expect(page.getByTestId('call-status')).toHaveText(/00:0\d/);
  await expect(page.getByTestId('call_hold')).toBeHidden();
  await press(page, 'call_minimise');
  await picture(page, 'call-minimised');
  await turn(page, 'setSwitch', 'callHasPhoneKeys', true);
  await press(page, 'floating_menu_call');
  await press(page, 'call_mute');
  await picture(page, 'call-running');
  await press(page, 'call_hangup');
  await expect(page.getByTestId('call-screen')).toBeHidden();

  // The turn is repeated until it answers true, so a call that doesn't get through right after the
  // hang-up is tried again.
  await expect.poll(() => turn(page, 'driverCalls')).toBe(true);
  await picture(page, 'call-incoming');
  await press(page, 'call_accept');
  await expect(page.getByTestId('call-status')).toHaveText(/00:0\d/);
});

test('menu, chat and call fit a small phone, in the modern design', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'driver-on-the-way');
  await turn(page, 'setEdition', 'corvane');
  await expect(page.getByTestId('floating-menu')).toBeVisible();
  await turn(page, 'driverWrites');
  await expect(page.getByTestId('chat-bar')).toBeVisible();
  await picture(page, 'chat-small-menu');
  // A ratio of 1 asks for the whole plate to be in view. Without it, a visible sliver would be
  // enough.
  await expect(page.getByTestId('number-plate')).toBeInViewport({ ratio: 1 });
  await expect(page.getByTestId('floating-menu').getByTestId('unread-badge')).toBeVisible();
  await press(page, 'chat-entry-button');
  await picture(page, 'chat-small');
  await press(page, 'close-chat-button');
  await expect.poll(() => turn(page, 'driverCalls')).toBe(true);
  await picture(page, 'call-small');
  await press(page, 'call_accept');
  await expect(page.getByText('Microphone Access Required')).toBeVisible();
  await expect(page.getByTestId('call-screen')).toBeHidden();
});
