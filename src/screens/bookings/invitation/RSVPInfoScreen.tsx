import { StyleSheet, Text } from 'react-native';

import { Button } from '../../../components/Button';
import { Loading } from '../../../components/Loading';
import { TextLink } from '../../../components/TextLink';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import { firstText } from '../../../utils/text';
import { BarePage, Notes, numbered, pageLook, Section } from '../bookingParts';
import { ClosedLine, DateCard, InvitationPage } from './invitationParts';
import { useInvitation } from './useInvitation';
import { useLeaveToAppRoot } from './useLeaveToAppRoot';

/** The page that an invitation's link opens. Errors of the link are left to the form after it. */
export function RSVPInfoScreen({ route }: ScreenProps<'RSVPInfo'>) {
  const { t } = useTranslation();
  const leave = useLeaveToAppRoot();
  const { link, invite, event, isLoading } = useInvitation(route.params);

  if (isLoading) {
    return (
      <BarePage onBack={leave}>
        <Loading message={t('common.loading')} />
      </BarePage>
    );
  }
  const isClosed = invite.data?.ticketIssued === true || invite.data?.eventClosed === true;
  return (
    <InvitationPage event={event} onBack={leave}>
      <DateCard event={event} />
      <Button
        variant="light"
        title={t('rsvp.rsvpNow')}
        disabled={isClosed}
        onPress={() => navigate('RSVPInvite', link)}
      />
      {isClosed && <ClosedLine />}
      <Section title={t('rsvp.description')}>
        <Text style={pageLook.text}>
          {firstText(event.description, t('rsvp.descriptionFallback'))}
        </Text>
      </Section>
      <Section title={t('rsvp.notice')}>
        <Notes lines={numbered(event.notices) ?? []} />
      </Section>
      <Section title={t('rsvp.termsAndConditions')}>
        <Text style={pageLook.text}>
          {t('rsvp.termsText')}{' '}
          <TextLink
            style={look.link}
            onPress={() => navigate('TermsConditions', { documentType: 'general' })}
          >
            {t('rsvp.termsLink')}
          </TextLink>
          .
        </Text>
      </Section>
    </InvitationPage>
  );
}

const look = StyleSheet.create({ link: { textDecorationLine: 'underline' } });
