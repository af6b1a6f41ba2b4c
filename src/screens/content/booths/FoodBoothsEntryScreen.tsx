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

/** The booths of an event, for links and scanned QR codes. If they name a booth, its page opens. */
export function FoodBoothsEntryScreen({ route, navigation }: ScreenProps<'FoodBoothsEntry'>) {
  const { t, i18n } = useTranslation();
  const { event, booth: wantedId } = route.params ?? {};
  const { data: content, isLoading, isFetching, refetch } = useFoodBooths(event, i18n.language);
  const { refreshControl } = useRefresh(refetch);
  const isFocused = useIsFocused();

  useEffect(() => {
    if (wantedId === undefined || !isFocused || !content) return;
    const brand = content.brands.find((booth) => foodBoothId(booth) === wantedId);
    // The cached list may lack a new booth, so this waits for the running request.
    if (!brand && isFetching) return;
    // Removed from the parameters, so that the booth opens only once, and opens again if another
    // link names it.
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
