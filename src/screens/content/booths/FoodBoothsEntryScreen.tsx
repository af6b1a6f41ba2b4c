import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

import { useRefresh } from '../../../components/useRefresh';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { useFoodBooths } from '../../../services/content/programmeHooks';
import { foodBoothId } from '../../../utils/foodBooths';
import { firstText } from '../../../utils/text';
import { PageLoading, PageProblem } from '../ContentPage';
import { FoodBoothsList } from './FoodBoothsList';

/** The booths of an event, where links and scanned codes lead; the booth that they name opens. */
export function FoodBoothsEntryScreen({ route, navigation }: ScreenProps<'FoodBoothsEntry'>) {
  const { t, i18n } = useTranslation();
  const { event, booth: wantedId } = route.params ?? {};
  const { data: content, isLoading, isFetching, refetch } = useFoodBooths(event, i18n.language);
  const { refreshControl } = useRefresh(refetch);
  const isFocused = useIsFocused();

  useEffect(() => {
    if (wantedId === undefined || !isFocused || !content) return;
    const brand = content.brands.find((booth) => foodBoothId(booth) === wantedId);
    // The list from an earlier visit may lack a new booth.
    if (!brand && isFetching) return;
    // Taken off the route, so that it opens once, and again when the next link names it.
    navigation.setParams({ booth: undefined });
    if (brand) navigation.navigate('FoodBoothDetail', { brand });
  }, [wantedId, content, isFetching, isFocused, navigation]);

  if (isLoading) return <PageLoading />;
  if (!content) return <PageProblem text={t('foodBooths.unavailable')} />;
  return (
    <FoodBoothsList
      title={firstText(content.pillar.title, t('foodBooths.title'))}
      brands={content.brands}
      refreshControl={refreshControl}
    />
  );
}
