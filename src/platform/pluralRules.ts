/** The phone's JavaScript engine may come without `Intl.PluralRules`: this adds it where it's missing. */
import 'intl-pluralrules';
