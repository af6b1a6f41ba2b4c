import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import type { ScreenProps } from '../../../routing/appRoutes';
import * as routing from '../../../routing/navigationRef';
import { selfieService } from '../../../services/onboarding/selfieService';
import { keepSelfie } from '../../../services/onboarding/selfieWatermark';
import { authService } from '../../../services/session/authService';
import { startNewSession } from '../../../services/session/storedSession';
import { fakeCms } from '../../../testing/fakeCms';
import { photoFiles } from '../../../testing/fakePhotos';
import { MEI, renderScreen } from '../../../testing/renderScreen';
import { SelfieConfirmationScreen } from './SelfieConfirmationScreen';

const PHOTO = 'file:///photo';
const WATERMARKED = `${PHOTO}+1024+own-logo`;
const user = { ...MEI, _sfId: 'c1', pictureVersion: 1 };

const storeUser = jest.fn();
const navigation = { dispatch: jest.fn(), getState: () => ({ key: 'main' }), isFocused: jest.fn() };
const navigate = jest.spyOn(routing, 'navigate');
const upload = jest.spyOn(selfieService, 'uploadSelfie');
const confirmButton = () => screen.getByRole('button', { name: 'Confirm Photo' });

function open(params: ScreenProps<'SelfieConfirmation'>['route']['params']) {
  const props = { navigation, route: { params } } as unknown as ScreenProps<'SelfieConfirmation'>;
  return renderScreen(<SelfieConfirmationScreen {...props} />, { user, session: { storeUser } });
}

beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  jest.spyOn(authService, 'getStoredUser').mockResolvedValue(user);
  jest.spyOn(selfieService, 'confirmUpload').mockRejectedValue(new Error('Network Error'));
  navigation.isFocused.mockReturnValue(true);
  fakeCms([]);
  photoFiles.clear();
  photoFiles.add(PHOTO);
});

test.each([
  [true, false, []],
  [undefined, false, [['SelfieManagement']]],
  [undefined, true, []],
])(
  'a failed upload is retried; from the avatar: %s, covered: %s',
  async (fromProfileAvatar, isCovered, onward) => {
    upload.mockRejectedValueOnce(new Error('Failed to upload image'));
    upload.mockResolvedValueOnce({ success: true, version: 2 });
    keepSelfie(PHOTO);
    await open({ imageUri: PHOTO, fromProfileAvatar });
    await waitFor(() => expect(confirmButton()).toBeEnabled());

    await fireEvent.press(confirmButton());
    const retry = await screen.findByRole('button', { name: 'Retry' });
    expect(storeUser).not.toHaveBeenCalled();
    expect([...photoFiles]).toEqual([PHOTO, WATERMARKED]);

    navigation.isFocused.mockReturnValue(!isCovered);
    await fireEvent.press(retry);
    const closeBoth = { type: 'POP', payload: { count: 2 }, target: 'main' };
    await waitFor(() => expect(navigation.dispatch).toHaveBeenCalledWith(closeBoth));
    expect(upload).toHaveBeenLastCalledWith('c1', WATERMARKED, 'image/jpeg', false);
    expect(storeUser).toHaveBeenCalledWith(
      expect.objectContaining({ pictureVersion: 2, pictureUploaded: true }),
    );
    expect(navigate.mock.calls).toEqual(onward);
    expect([...photoFiles]).toEqual([]);
  },
);

test('an upload that fails after a sign-out shows no alert', async () => {
  upload.mockImplementationOnce(async () => {
    startNewSession();
    throw new Error('Failed to upload image');
  });
  keepSelfie(PHOTO);
  await open({ imageUri: PHOTO });
  await waitFor(() => expect(confirmButton()).toBeEnabled());
  await fireEvent.press(confirmButton());
  expect(upload).toHaveBeenCalled();
  expect(screen.queryByText(/^Failed to upload/)).toBeNull();
});

test('the photo is deleted when the screen closes', async () => {
  keepSelfie(PHOTO);
  await open({ imageUri: PHOTO });
  await waitFor(() => expect(confirmButton()).toBeEnabled());
  await screen.unmount();
  expect([...photoFiles]).toEqual([]);
});

test('a file path from a push message is neither uploaded nor deleted', async () => {
  await open({ imageUri: PHOTO });
  expect(confirmButton()).toBeDisabled();
  await screen.unmount();
  expect([...photoFiles]).toEqual([PHOTO]);
});
