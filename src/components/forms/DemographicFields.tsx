import { useTranslation } from '../../i18n/i18n';
import {
  demographicOptions,
  type Demographics,
  hasAttended,
} from '../../services/onboarding/demographics';
import { CountryPicker } from './CountryPicker';
import { Picker } from './Picker';

interface DemographicFieldsProps {
  answers: Demographics;
  onChange: (answers: Demographics) => void;
  variant?: 'light' | 'dark';
}

/** The fields for gender, age, region and earlier visits, at sign-up and in the account. */
export function DemographicFields({ answers, onChange, variant }: DemographicFieldsProps) {
  const { t } = useTranslation();
  const options = demographicOptions(t);
  const field = (name: keyof Demographics) => ({
    variant,
    value: answers[name],
    onValueChange: (value: string) => onChange({ ...answers, [name]: value }),
  });

  return (
    <>
      <Picker
        {...field('gender')}
        label={`${t('profile.gender')}*`}
        placeholder={t('profile.selectGender')}
        options={options.gender}
      />
      <Picker
        {...field('ageRange')}
        label={`${t('profile.ageRange')}*`}
        placeholder={t('profile.selectAgeRange')}
        options={options.ageRange}
      />
      <CountryPicker
        {...field('location')}
        label={t('profile.whereFromQuestion')}
        placeholder={t('profile.selectLocation')}
      />
      <Picker
        {...field('previouslyAttended')}
        label={`${t('profile.previouslyAttendedQuestion')}*`}
        placeholder={t('profile.selectYesNo')}
        options={options.previouslyAttended}
      />
      {hasAttended(answers) && (
        <Picker
          {...field('attendanceYear')}
          label={`${t('profile.whichYearQuestion')}*`}
          placeholder={t('profile.selectYear')}
          options={options.attendanceYear}
        />
      )}
    </>
  );
}
