import { FONT_WEIGHTS } from './fonts.ts';

export const colors = {
  background: {
    primary: '#0B0809',
    secondary: '#161314',
    card: '#FFFFFF',
    input: '#F5F5F5',
    overlay: 'rgba(2, 2, 2, 0.5)',
    paper: '#FFFFFF',
    validator: 'rgba(255, 255, 255, 0.4)',
    disabled: '#C0C0C0',
    /** Headers, menus, and the pages that blend into them. */
    header: '#000000',
    /** Behind pictures, the camera and seat maps. */
    picture: '#000000',
    sheet: '#1C191A',
    /** Pills and sheets of the wallet. */
    panel: '#1F1F1F',
    /** Chips, rows and buttons that stand out from the page. */
    raised: '#2B2829',
    /** Buttons and badges of products. */
    control: '#2B2B2B',
    /** Pressed choices, and placeholders for missing pictures. */
    inset: '#2A2A2A',
    /** Behind the pictures and terms of vouchers. */
    well: '#252525',
  },
  /** Overlays that darken the screen below, by percentage. */
  backdrop: {
    50: 'rgba(0, 0, 0, 0.5)',
    60: 'rgba(0, 0, 0, 0.6)',
    70: 'rgba(0, 0, 0, 0.7)',
    80: 'rgba(0, 0, 0, 0.8)',
    85: 'rgba(0, 0, 0, 0.85)',
  },
  text: {
    primary: '#ECEAEA',
    secondary: '#808080',
    tertiary: '#949494',
    inverse: '#FFFFFF',
    dark: '#111111',
    medium: '#353535',
    success: '#B9F8CF',
    muted: '#716569',
    disabled: '#736F6F',
    /** Descriptions and secondary labels. */
    subtle: '#BBB3B6',
    /** For text on light backgrounds. */
    onLight: '#000000',
    icon: '#E8EAED',
    star: '#FFD700',
    /** The arrow of a field that opens a list. */
    arrow: '#CACACA',
  },
  border: {
    light: '#DBDBDB',
    medium: '#C4C4C4',
    dark: '#575757',
    success: '#00A63E',
    dashed: '#E9E9E9',
    validator: '#E9E9E9',
    inactive: '#949494',
    focused: '#FFFFFF',
    glow: '#FFFFFF',
    checkbox: '#FFFFFF',
    /** Under headers, between rows and around rings. */
    line: '#333333',
    /** Cards and panels of the pricing screens. */
    card: '#2E2E2E',
    /** Cards of products. */
    product: '#2E2A2B',
    /** Cards and dividers of the home page. */
    section: '#303030',
    /** Pills and fields of the wallet. */
    control: '#363636',
    /** Steppers and chips of the shop. */
    chip: '#414141',
  },
  status: {
    active: '#5DFF9E',
    pending: '#FFD700',
    cancelled: '#FF6B6B',
    debit: '#FF7171',
    credit: '#8FF86C',
    alert: '#FF3B30',
  },
  chip: {
    'front-zone': { background: '#B5E3F0', text: '#00475C' },
    ga: { background: '#BDF0B5', text: '#085C00' },
    vip: { background: '#EBF0B5', text: '#000000', border: '#EAFF00' },
    waiting: { background: '#F8FFC2', text: '#634D00' },
  },
  success: {
    50: '#E8F5E8',
    500: '#4CAF50',
    600: '#43A047',
    background: '#0E542B',
    border: '#00A63E',
    text: '#B9F8CF',
  },
  queue: { background: '#E0E0E0', text: '#343434' },
  social: { google: '#4285F4', facebook: '#1877F2', wechat: '#07C160', phone: '#ECEAEA' },
  primary: {
    50: '#E3F2FD',
    100: '#BBDEFB',
    200: '#90CAF9',
    300: '#64B5F6',
    400: '#42A5F5',
    500: '#2196F3',
    600: '#1E88E5',
    700: '#1976D2',
    800: '#1565C0',
    900: '#0D47A1',
  },
  secondary: {
    50: '#F3E5F5',
    100: '#E1BEE7',
    200: '#CE93D8',
    300: '#BA68C8',
    400: '#AB47BC',
    500: '#9C27B0',
    600: '#8E24AA',
    700: '#7B1FA2',
    800: '#6A1B9A',
    900: '#4A148C',
  },
  warning: { 50: '#FFF8E1', 500: '#FF9800', 600: '#FB8C00' },
  error: { 50: '#FFEBEE', 500: '#F44336', 600: '#E53935', 700: '#D32F2F', 800: '#C62828' },
  info: { 50: '#E1F5FE', 500: '#03A9F4', 600: '#039BE5' },
  gray: {
    50: '#FAFAFA',
    100: '#F5F5F5',
    200: '#EEEEEE',
    300: '#E0E0E0',
    400: '#BDBDBD',
    500: '#9E9E9E',
    600: '#757575',
    700: '#616161',
    800: '#424242',
    900: '#212121',
  },
} as const;

export const spacing = {
  xs: 4,
  sm: 8,
  md: 16,
  lg: 24,
  xl: 32,
  xxl: 48,
  xxxl: 64,
  validatorHorizontal: 20,
  validatorVertical: 15,
  validatorItemGap: 2,
  validatorTextGap: 10,
} as const;

/** The space below the content of the tabs' scroll views, because the tab bar floats over them. */
export const TAB_BAR_SPACE = 170;

export const typography = {
  fontFamily: { primary: 'Instrument Sans', secondary: 'Noto Sans TC', system: 'System' },
  fontSize: { xs: 9, sm: 10, md: 12, lg: 14, xl: 16, xxl: 18, xxxl: 23, '4xl': 25 },
  lineHeight: {
    xs: 10,
    sm: 12,
    md: 16,
    lg: 20,
    xl: 24,
    xxl: 30,
    xxxl: 40,
    /** Relative to the font size; all others are in points. */
    relaxed: 1.6,
    validator: 21,
  },
  fontWeight: FONT_WEIGHTS,
  letterSpacing: { tight: -0.165, normal: 0, wide: 0.46, wider: 0.7 },
} as const;

export const borderRadius = {
  none: 0,
  xs: 2,
  sm: 4,
  md: 12,
  lg: 16,
  xl: 24,
  xxl: 32,
  full: 99,
  max: 9999,
} as const;

const shadow = (y: number, opacity: number, radius: number, elevation: number) => ({
  shadowColor: '#000',
  shadowOffset: { width: 0, height: y },
  shadowOpacity: opacity,
  shadowRadius: radius,
  elevation,
});

export const shadows = {
  xs: shadow(1, 0.08, 2, 1),
  sm: shadow(2, 0.12, 4, 3),
  md: shadow(4, 0.16, 8, 5),
  lg: shadow(8, 0.2, 16, 8),
  ticketCard: shadow(0, 0.15, 3, 5),
} as const;

export const componentTokens = {
  input: { height: 48, borderRadius: 12, paddingHorizontal: 12, paddingVertical: 4 },
  button: { height: 48, borderRadius: 12, socialButtonSize: 48 },
  modal: { borderRadius: 32, blurOpacity: 0.5 },
  tabBar: { height: 65, borderRadius: 99, fabSize: 85 },
  card: { borderRadius: 24, padding: 15, marginVertical: 8 },
  chip: { borderRadius: 99, paddingHorizontal: 8, paddingVertical: 4, height: 24 },
  status: { borderRadius: 16, paddingHorizontal: 10, paddingVertical: 3 },
  queue: { borderRadiusTop: 16, borderRadiusBottom: 16, padding: 5 },
  validator: {
    checkmarkSize: 15,
    itemWidth: 350,
    borderRadius: 8,
    paddingHorizontal: 20,
    paddingVertical: 15,
  },
  checkbox: { size: 24, borderRadius: 1, borderWidth: 2 },
} as const;

export const gradients = {
  tabBarOverlay: {
    colors: ['rgba(255, 255, 255, 0)', 'rgba(0, 0, 0, 0.4)'],
    start: { x: 0, y: 0.12 },
    end: { x: 0, y: 0.87 },
  },
  onboardingBackground: {
    colors: ['#0B0809', '#1C1C1C'],
    start: { x: 0.5, y: 0.44 },
    end: { x: 0.84, y: 0.19 },
    angle: 189.57,
  },
} as const;

export const animations = {
  duration: { fast: 200, normal: 300, slow: 500 },
  easing: { standard: 'ease', decelerate: 'ease-out', accelerate: 'ease-in' },
} as const;

/** Sizes scale with the window: by its smaller ratio to `baseline`, within the bounds of `scale`. */
export const responsive = {
  baseline: { width: 375, height: 667 },
  scale: { min: 0.8, max: 1.2 },
} as const;

/** There is only one palette, a dark one: the theme mode doesn't change it. */
export const theme = {
  colors,
  spacing,
  typography,
  borderRadius,
  shadows,
  componentTokens,
  gradients,
  animations,
  responsive,
} as const;

export type Theme = typeof theme;
