import type { ComponentType } from 'react';
import { type ImageSourcePropType, type ImageStyle, type StyleProp } from 'react-native';

import { isFilled } from '../../utils/text';
import { RemoteImage } from '../RemoteImage';

interface BrandingRemoteImageProps {
  uri?: string | null;
  fallback: ImageSourcePropType;
  style?: StyleProp<ImageStyle>;
  resizeMode?: 'contain' | 'cover';
  tintColor?: string;
}

/** A logo from the CMS, or else the bundled one. */
export function BrandingRemoteImage({
  uri,
  fallback,
  style,
  resizeMode = 'contain',
  tintColor,
}: BrandingRemoteImageProps) {
  return (
    <RemoteImage
      uri={uri}
      fallback={fallback}
      style={style}
      contentFit={resizeMode}
      tintColor={tintColor}
    />
  );
}

interface BrandingRemoteLogoProps {
  uri?: string | null;
  width: number;
  height: number;
  FallbackSvg?: ComponentType<{ width: number; height: number }>;
  fallbackImage?: ImageSourcePropType;
  style?: StyleProp<ImageStyle>;
}

/** A logo from the CMS in a box of a given size, or else the bundled image or SVG. */
export function BrandingRemoteLogo({
  uri,
  width,
  height,
  FallbackSvg,
  fallbackImage,
  style,
}: BrandingRemoteLogoProps) {
  if (!isFilled(uri) && FallbackSvg) return <FallbackSvg width={width} height={height} />;
  if (!isFilled(uri) && fallbackImage === undefined) return null;
  return (
    <RemoteImage
      uri={uri}
      fallback={fallbackImage}
      style={[{ width, height }, style]}
      contentFit="contain"
    />
  );
}
