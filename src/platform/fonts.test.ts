const load = jest.fn<Promise<void>, []>();

/** A new copy of the module, since it remembers whether the fonts are loaded. */
function freshFonts() {
  jest.resetModules();
  jest.doMock('./fontFaces', () => ({ loadFontFaces: load }));
  return jest.requireActual<typeof import('./fonts')>('./fonts');
}

beforeEach(() => {
  load.mockReset().mockResolvedValue();
  for (const channel of ['log', 'warn', 'error'] as const) {
    jest.spyOn(console, channel).mockImplementation(() => undefined);
  }
});

test('gives the system font until the fonts are loaded, then the registered ones', async () => {
  const fonts = freshFonts();
  expect(fonts.getInstrumentSans()).toBe('System');

  await fonts.loadFontsAsync();

  expect(fonts.getInstrumentSans('semibold')).toBe('InstrumentSans-SemiBold');
  expect(fonts.getNotoSansTC()).toBe('NotoSansTC-Regular');
  // These families have no font for the asked weight.
  expect(fonts.getFontFamily('tungsten')).toBe('System');
  expect(fonts.getNotoSansTC('semibold')).toBe('System');
});

test('can load again after a failure, and loads only once', async () => {
  const fonts = freshFonts();
  load.mockRejectedValueOnce(new Error('no such file'));
  await expect(fonts.loadFontsAsync()).rejects.toThrow('Font loading failed');
  expect(fonts.areFontsLoaded()).toBe(false);

  await fonts.loadFontsAsync();
  await fonts.loadFontsAsync();

  expect(fonts.areFontsLoaded()).toBe(true);
  expect(load).toHaveBeenCalledTimes(2);
});
