import type { Told } from './cms.ts';

/** The layout of Egret Pier. Both the maps and the documents' pins use it, so that they match. */

export const MAP_WIDTH = 1500;
export const MAP_HEIGHT = 1015;

/** The names that connect the events' floor maps with the documents' locations. */
export const FLOORS = { quay: 'The Quay', sheds: 'The Sheds' } as const;
export type Floor = keyof typeof FLOORS;

/** A place on one of the maps: its centre and its size, in pixels. */
export interface Place {
  floor: Floor;
  name: Told;
  x: number;
  y: number;
  width: number;
  height: number;
}

const place = (
  floor: Floor,
  [x, y, width, height]: [number, number, number, number],
  en: string,
  hans: string,
  hant: string,
): Place => ({ floor, name: { en, hans, hant }, x, y, width, height });

export const PLACES = {
  tideStage: place('quay', [1225, 330, 330, 230], 'Tide Stage', '潮汐舞台', '潮汐舞台'),
  longTables: place('quay', [1165, 612, 330, 130], 'The Long Tables', '长桌区', '長枱區'),
  tokenDesk: place('quay', [1130, 795, 190, 90], 'Token Desk', '代币服务台', '代幣服務站'),
  lanternSteps: place('quay', [1350, 795, 170, 90], 'Lantern Steps', '灯笼阶', '燈籠級'),
  saltShed: place('sheds', [330, 350, 480, 330], 'Salt Shed', '盐仓', '鹽倉'),
  kitchenTheatre: place('sheds', [810, 270, 360, 250], 'Kitchen Theatre', '厨房剧场', '廚房劇場'),
  craneLoft: place('sheds', [1220, 270, 320, 250], 'Crane Loft', '吊机阁楼', '吊機閣樓'),
  ropewalk: place('sheds', [810, 555, 360, 210], 'The Ropewalk', '绳索工场', '繩索工場'),
  dockShop: place('sheds', [1220, 510, 320, 130], 'Dock Shop', '码头小店', '碼頭小店'),
  quietRoom: place('sheds', [1220, 645, 320, 90], 'Quiet Room', '静音室', '靜音室'),
} satisfies Record<string, Place>;

export type PlaceName = keyof typeof PLACES;

/** The lanes of the food quay from top to bottom, with their number of booths. */
export const LANES = [
  { letter: 'A', booths: 6, name: 'Steam Lane' },
  { letter: 'B', booths: 4, name: 'Ember Lane' },
  { letter: 'C', booths: 5, name: 'Spice Lane' },
  { letter: 'D', booths: 5, name: 'Sugar Lane' },
  { letter: 'E', booths: 4, name: 'Pour Lane' },
] as const;

/** The makers' tables M1 to M10 are in one row below the sheds. */
export const MAKERS_TABLES = 10;

export const BOOTH = { width: 122, height: 76 } as const;

/** The centre of a booth or table, by its number on the map. */
export function boothSpot(number: string): { floor: Floor; x: number; y: number } {
  const column = Number(number.slice(1)) - 1;
  if (number.startsWith('M')) return { floor: 'sheds', x: 150 + column * 133, y: 790 };
  const row = LANES.findIndex(({ letter }) => number.startsWith(letter));
  return { floor: 'quay', x: 165 + column * 140, y: 190 + row * 148 };
}

/** The CMS stores pins in a frame of 1000 by 700 that covers the whole map. */
const pin = (floor: Floor, x: number, y: number) => ({
  floorName: FLOORS[floor],
  floorMapPreview: {
    coordinates: {
      x: Math.round((x / MAP_WIDTH) * 1000),
      y: Math.round((y / MAP_HEIGHT) * 700),
    },
  },
});

/** The `location` of a document, by the name of the place. */
export function at(name: PlaceName) {
  const { floor, x, y, name: area } = PLACES[name];
  return { area, floorMapSelection: pin(floor, x, y) };
}

/** The `location` of a document, by its booth's number. */
export function atBooth(boothNumber: string) {
  const { floor, x, y } = boothSpot(boothNumber);
  return { boothNumber, floorMapSelection: pin(floor, x, y) };
}
