import { StyleSheet, Text, View } from 'react-native';

import { colors, componentTokens, spacing, typography } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { PASSWORD_RULES } from '../../utils/passwordRules';
import { Icon } from '../icons';
import { styles } from '../styles/styles';

/** The rules for a new password; each gets a tick once the typed password meets it. */
export function PasswordValidator({ password }: { password: string }) {
  const { t } = useTranslation();
  return (
    <View style={look.panel}>
      <Text style={[styles['text-body'], look.title]}>{t('auth.passwordRequirements')}</Text>
      {PASSWORD_RULES.map(({ text, pattern }) => {
        const isMet = pattern.test(password);
        return (
          <View
            key={text}
            style={look.rule}
            accessible
            role="checkbox"
            aria-checked={isMet}
            aria-label={t(text)}
          >
            <View style={[look.ring, isMet && look.filled]}>
              {isMet && <Icon name="checkmark" size={11} color={colors.text.inverse} />}
            </View>
            <Text style={[styles['text-body'], look.text]}>{t(text)}</Text>
          </View>
        );
      })}
    </View>
  );
}

const { validator } = componentTokens;

const look = StyleSheet.create({
  panel: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: validator.itemWidth,
    gap: spacing.validatorItemGap,
    paddingHorizontal: validator.paddingHorizontal,
    paddingVertical: validator.paddingVertical,
    borderWidth: 1,
    borderColor: colors.border.validator,
    borderRadius: validator.borderRadius,
    backgroundColor: colors.background.validator,
  },
  title: { fontWeight: typography.fontWeight.semibold, color: colors.text.inverse },
  rule: { flexDirection: 'row', alignItems: 'center', gap: spacing.validatorTextGap },
  ring: {
    width: validator.checkmarkSize,
    height: validator.checkmarkSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.text.inverse,
    borderRadius: validator.checkmarkSize / 2,
  },
  filled: { borderColor: colors.border.success, backgroundColor: colors.border.success },
  text: { flex: 1, lineHeight: typography.lineHeight.validator, color: colors.text.inverse },
});
