import { judgeFaces } from './faceGate';

const open = { leftEyeOpenProbability: 0.51, rightEyeOpenProbability: 0.9 };

test.each([
  [undefined, 'required'],
  [[], 'required'],
  [[open], 'complete'],
  [[{ ...open, yawAngle: -19.9, pitchAngle: 19.9, rollAngle: 14.9 }, {}], 'complete'],
  [[{}, open], 'detected'],
  [[{ ...open, yawAngle: -20 }], 'detected'],
  [[{ ...open, pitchAngle: 20 }], 'detected'],
  [[{ ...open, rollAngle: -15 }], 'detected'],
  [[{ ...open, rightEyeOpenProbability: 0.5 }], 'detected'],
])('the faces %j are judged "%s"', (faces, verdict) => {
  expect(judgeFaces(faces)).toBe(verdict);
});
