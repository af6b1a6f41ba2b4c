import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Picker } from '../../../components/forms/Picker';
import { useTranslation } from '../../../i18n/i18n';
import type { PartnerBrand } from '../../../services/content/programme/pillarContent';
import { PageNotice } from '../ContentPage';
import { Tile, TileGrid } from '../TileGrid';
import { ALL_CATEGORIES, BRAND_CATEGORIES, brandsOfCategory } from './pillarLists';

interface BrandViewProps {
  brands: readonly PartnerBrand[];
  withCategories: boolean;
  onPress?: (brand: PartnerBrand) => void;
}

export function BrandView({ brands, withCategories, onPress }: BrandViewProps) {
  const { t } = useTranslation();
  const [category, setCategory] = useState(ALL_CATEGORIES);
  const shown = brandsOfCategory(brands, category);
  return (
    <>
      {withCategories && (
        <Picker
          variant="dark"
          containerStyle={look.picker}
          placeholder="Select category"
          value={category}
          onValueChange={setCategory}
          options={[
            { value: ALL_CATEGORIES, label: t('common.all') },
            ...BRAND_CATEGORIES.map((value) => ({ value, label: t(`categories.${value}`) })),
          ]}
        />
      )}
      {shown.length === 0 && <PageNotice text={t('dynamicPillar.noBrandsFound')} />}
      <TileGrid>
        {shown.map((brand) => (
          <Tile
            key={brand._id}
            image={brand.logo}
            icon="business"
            title={brand.name}
            place={brand.boothNumber}
            onPress={onPress && (() => onPress(brand))}
          />
        ))}
      </TileGrid>
    </>
  );
}

const look = StyleSheet.create({ picker: { marginBottom: 20 } });
