/*
 * Shows photos as pages of a horizontal list, with arrows, a caption and a close button.
 * `BoothPhotoViewer` decides whether there is anything to show and from which photo, and `Pages`
 * holds the state while it is open. The current index selects the caption, the arrows and the
 * active slide; it changes when an arrow is pressed or when a swipe comes to rest. The caption's
 * measured height flows back into the layout of the stage.
 */
import { useRef, useState } from 'react';
import {
  FlatList,
  ScrollView,
  StatusBar,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useScrollRest } from '../../platform/scrollRest';
import type { GalleryPhoto } from '../../services/content/cms/cmsTypes';
import { preferFilledText } from '../../utils/text';
import { Overlay } from '../dialogs/Overlay';
import { RoundButton } from '../RoundButton';
import { CAPTION_GAP, CAPTION_INSET, CAPTION_LINE_HEIGHT, layOutStage } from './photoStage';
import { usePhotoRatios } from './usePhotoRatios';
import { ZoomableSlide } from './ZoomableSlide';

interface BoothPhotoViewerProps {
  photos: readonly GalleryPhoto[];
  initialIndex: number;
  visible: boolean;
  onClose: () => void;
  /** The accessibility label of photos without a description, followed by their number. */
  label: string;
}

/**
 * The index counts from zero, so the second photo without a description under the label `Photos`
 * is called `Photos 2`.
 */
export const photoLabel = (photo: GalleryPhoto, label: string, index: number) =>
  preferFilledText(photo.description) ?? `${label} ${index + 1}`;

/** A full-screen photo viewer with one photo per page. */
export function BoothPhotoViewer({
  photos,
  initialIndex,
  visible,
  onClose,
  label,
}: BoothPhotoViewerProps) {
  const { width } = useWindowDimensions();
  const ratios = usePhotoRatios(photos, visible);
  // A width of zero must not reach `Pages`, which divides the scroll offset by it to find the
  // page.
  const isShown = visible && photos.length > 0 && width > 0;
  // Keeps the index within the list: 7 becomes 2 for three photos. For an empty list it is -1,
  // which does no harm because `isShown` is false then.
  const openingIndex = Math.min(Math.max(initialIndex, 0), photos.length - 1);

  return (
    <Overlay visible={isShown} aria-label={label} onRequestClose={onClose}>
      {isShown && (
        <Pages
          key={openingIndex}
          photos={photos}
          openingIndex={openingIndex}
          ratios={ratios}
          onClose={onClose}
          label={label}
        />
      )}
    </Overlay>
  );
}

interface PagesProps extends Omit<BoothPhotoViewerProps, 'initialIndex' | 'visible'> {
  /**
   * Read once, as the initial state. A different value takes effect because it is also the key of
   * `Pages`, which remounts.
   */
  openingIndex: number;
  /**
   * Width-to-height information by photo URL. A photo without an entry gives undefined, which is
   * passed on to the layout as it is.
   */
  ratios: Record<string, number>;
}

function Pages({ photos, openingIndex, ratios, onClose, label }: PagesProps) {
  const { t } = useTranslation();
  const { width, height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const list = useRef<FlatList<GalleryPhoto>>(null);
  // The list is told to scroll separately, so whatever changes the index outside a swipe must also
  // move the list.
  const [index, setIndex] = useState(openingIndex);
  // One flag for all slides, which tell from `active` whether it concerns them. While it is true
  // the list doesn't scroll, so a drag can't turn the page.
  const [zoomed, setZoomed] = useState(false);
  // Undefined until the first caption has been laid out. The text is measured inside the scroll
  // view, so this is its full height even where the box is cut off at its maximum.
  const [captionHeight, setCaptionHeight] = useState<number>();
  // Takes the page nearest to the resting offset: at a width of 400, an offset of 790 gives 1.975
  // and so page 2. The limits keep the index valid if the list rests beyond either end.
  const scrollRest = useScrollRest(({ x }) =>
    setIndex(Math.min(Math.max(Math.round(x / width), 0), photos.length - 1)),
  );

  const photo = photos[index];
  const caption = photo?.description?.trim() ?? '';
  // `StatusBar.currentHeight` exists on Android alone. The larger value wins, so the close button
  // stays below the status bar even if the safe area reports less.
  const topInset = Math.max(insets.top, StatusBar.currentHeight ?? 0);
  const bottomInset = Math.max(insets.bottom, 16);
  // The ratio and caption are those of the current photo, but the resulting height goes to all
  // slides, so neighbouring pages share it.
  const { stageHeight, maxCaptionHeight } = layOutStage({
    width,
    height,
    topInset,
    bottomInset,
    caption,
    captionHeight,
    ratio: ratios[photo?.url ?? ''],
  });

  // Ends the zoom first, because the flag would otherwise carry over to the next slide and keep
  // the list locked. The index changes at once, so the caption and arrows don't wait for the
  // animation. The target needs no limits here, since an arrow is shown only if there is a photo
  // on its side.
  const goTo = (target: number) => {
    setZoomed(false);
    setIndex(target);
    list.current?.scrollToOffset({ offset: target * width, animated: true });
  };

  // After a change of width the remounted list starts at the current index, so the same photo
  // stays on show. `getItemLayout` lets it start there without measuring the pages before it.
  return (
    <GestureHandlerRootView style={look.screen}>
      <StatusBar barStyle="light-content" />
      <View style={[look.middle, { paddingTop: topInset, paddingBottom: bottomInset }]}>
        <View style={[look.stage, { width, height: stageHeight }]}>
          <FlatList
            // Remounts the list when the window's width changes, because every page's offset
            // changes with it.
            key={width}
            ref={list}
            data={photos}
            keyExtractor={({ url }, position) => `${position} ${url}`}
            renderItem={({ item, index: position }) => (
              <ZoomableSlide
                uri={item.url}
                width={width}
                height={stageHeight}
                active={position === index}
                zoomed={zoomed}
                onZoomedChange={setZoomed}
                accessibilityLabel={photoLabel(item, label, position)}
              />
            )}
            getItemLayout={(_, position) => ({
              length: width,
              offset: position * width,
              index: position,
            })}
            initialScrollIndex={index}
            initialNumToRender={1}
            windowSize={3}
            horizontal
            pagingEnabled
            scrollEnabled={!zoomed}
            bounces={false}
            overScrollMode="never"
            showsHorizontalScrollIndicator={false}
            {...scrollRest}
          />
          <View style={look.arrows}>
            {index > 0 ? (
              <RoundButton
                icon="chevron-back"
                label={t('foodBooths.previousPhoto')}
                onPress={() => goTo(index - 1)}
              />
            ) : (
              <View />
            )}
            {index < photos.length - 1 && (
              <RoundButton
                icon="chevron-forward"
                label={t('foodBooths.nextPhoto')}
                onPress={() => goTo(index + 1)}
              />
            )}
          </View>
        </View>
        {caption !== '' && (
          <ScrollView
            style={[look.captionBox, { maxHeight: maxCaptionHeight }]}
            bounces={false}
            showsVerticalScrollIndicator={false}
          >
            <Text
              style={look.caption}
              onLayout={({ nativeEvent }) => setCaptionHeight(Math.ceil(nativeEvent.layout.height))}
            >
              {caption}
            </Text>
          </ScrollView>
        )}
      </View>
      <RoundButton
        icon="close"
        size={26}
        label={t('foodBooths.closePhoto')}
        onPress={onClose}
        style={[look.close, { top: topInset + 8 }]}
      />
    </GestureHandlerRootView>
  );
}

/**
 * The layer with the arrows covers the whole stage, so `box-none` is needed for touches beside the
 * buttons to reach the photo. Its `space-between` needs two children to put the next arrow on the
 * right, hence the empty view on the first photo. `flexGrow: 0` stops the caption's scroll view
 * from filling the free height.
 */
const look = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.background.picture },
  middle: { flex: 1, justifyContent: 'center' },
  stage: { overflow: 'hidden', justifyContent: 'center' },
  arrows: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 8,
    pointerEvents: 'box-none',
  },
  close: { position: 'absolute', right: 16 },
  captionBox: { flexGrow: 0, marginTop: CAPTION_GAP, paddingHorizontal: CAPTION_INSET },
  caption: {
    ...font('regular', 14),
    lineHeight: CAPTION_LINE_HEIGHT,
    textAlign: 'center',
    color: colors.text.inverse,
  },
});
