import type { ComponentType } from 'react';
import {
  Image,
  type ImageResizeMode,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
} from 'react-native';
import { SvgUri } from 'react-native-svg';

interface BrandingRemoteImageProps {
  uri?: string | null;
  fallback: ImageSourcePropType;
  style?: StyleProp<ImageStyle>;
  resizeMode?: ImageResizeMode;
  tintColor?: string;
}

/** A logo from the CMS, or the one that ships with the app. */
export function BrandingRemoteImage({
  uri = '',
  fallback,
  style,
  resizeMode = 'contain',
  tintColor,
}: BrandingRemoteImageProps) {
  return (
    <Image
      source={uri === null || uri === '' ? fallback : { uri }}
      style={[style, tintColor !== undefined && { tintColor }]}
      resizeMode={resizeMode}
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

const SVG_ADDRESS = /\.svg(?:[?#]|$)/i;

/** A logo that may be a vector drawing: a plain image would leave it out on a phone. */
export function BrandingRemoteLogo({
  uri = '',
  width,
  height,
  FallbackSvg,
  fallbackImage,
  style,
}: BrandingRemoteLogoProps) {
  const hasAddress = uri !== null && uri !== '';
  if (hasAddress && SVG_ADDRESS.test(uri))
    return <SvgUri uri={uri} width={width} height={height} />;
  if (!hasAddress && FallbackSvg) return <FallbackSvg width={width} height={height} />;
  const source = hasAddress ? { uri } : fallbackImage;
  if (source === undefined) return null;
  return <Image source={source} style={[{ width, height }, style]} resizeMode="contain" />;
}
