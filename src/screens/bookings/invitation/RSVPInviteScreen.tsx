import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../../components/Button';
import { LoadError } from '../../../components/LoadError';
import { Loading } from '../../../components/Loading';
import { useOneAtATime } from '../../../components/useOneAtATime';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { ALERT } from '../../../platform/liveRegions';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import { describeFailure } from '../../../services/api/errors';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import {
  type InviteLink,
  isCompleteLink,
  rsvpInvite,
} from '../../../services/bookings/bookingQueries';
import {
  type RsvpAnswer,
  type RsvpInviteDetails,
  rsvpService,
} from '../../../services/bookings/rsvpInviteService';
import { useAuthStore } from '../../../stores/AuthStore';
import { firstText } from '../../../utils/text';
import { BarePage, pageLook, Section } from '../bookingParts';
import { ChoiceButton } from '../ChoiceButton';
import { ClosedLine, DateCard, InvitationPage } from './invitationParts';
import { useInvitation } from './useInvitation';
import { useLeaveToAppRoot } from './useLeaveToAppRoot';

const ANSWERS = ['yes', 'no'] as const;

/** The form to accept or decline an invitation. */
export function RSVPInviteScreen({ route, navigation }: ScreenProps<'RSVPInvite'>) {
  const { t } = useTranslation();
  const leave = useLeaveToAppRoot();
  const { link, invite, event, isLoading } = useInvitation(route.params, { retry: 1 });

  if (isLoading) {
    return (
      <BarePage onBack={leave}>
        <Loading message={t('rsvp.loading')} />
      </BarePage>
    );
  }
  if (!isCompleteLink(link)) {
    return (
      <BarePage onBack={leave}>
        <LoadError title={t('rsvp.invalidLink')} message={t('rsvp.invalidLinkDescription')} />
      </BarePage>
    );
  }
  if (!invite.data) {
    const message = describeFailure(invite.error, t('rsvp.errorDescription'));
    return (
      <BarePage onBack={leave}>
        <LoadError title={t('rsvp.errorTitle')} message={message} onRetry={invite.refetch} />
      </BarePage>
    );
  }

  const eventName = firstText(invite.data.event.name, event.title);
  const showSuccess = (response: RsvpAnswer) => {
    if (!navigation.isFocused()) return;
    navigate('RSVPSuccess', { eventId: link.eventId, response, eventName });
  };
  return (
    <InvitationPage event={event} onBack={leave}>
      <Text style={pageLook.text}>
        {firstText(event.description, 'Please respond to let us know if you are coming!')}
      </Text>
      <DateCard event={event} />
      {/* The key resets the form when a link opens another invitation on this screen. */}
      <AnswerForm key={link.invite_token} link={link} invite={invite.data} onSent={showSuccess} />
    </InvitationPage>
  );
}

interface AnswerFormProps {
  link: InviteLink;
  invite: RsvpInviteDetails;
  onSent: (response: RsvpAnswer) => void;
}

function AnswerForm({ link, invite, onSent }: AnswerFormProps) {
  const { t } = useTranslation();
  const { isAuthenticated, user } = useAuthStore();
  const queryClient = useQueryClient();
  const [pressed, setPressed] = useState<RsvpAnswer>();
  const [failure, setFailure] = useState<{ response: RsvpAnswer; message: string }>();
  const submission = useOneAtATime();

  const { ticketIssued } = invite;
  const earlier = invite.alreadyResponded ? invite.invite.rsvpResponse : '';
  const previous = ANSWERS.find((answer) => answer === earlier);
  // The answer that was sent last isn't a choice any more.
  const chosen = pressed === previous ? undefined : pressed;
  const earlierText = previous === undefined ? earlier : t(`rsvp.${previous}`);
  const invited = invite.user.email.toLowerCase();
  const isMismatch = isAuthenticated && invited !== '' && user?.email?.toLowerCase() !== invited;

  const submit = async (response: RsvpAnswer) => {
    setFailure(undefined);
    try {
      const { invite_token, user_id, eventId: event_id } = link;
      await rsvpService.submitResponse({ invite_token, user_id, event_id, response });
      onSent(response);
    } catch (error) {
      setFailure({ response, message: describeFailure(error, t('rsvp.submitError')) });
    }
    // Also after a failure, because the answer may have reached the back end.
    void queryClient.invalidateQueries({ queryKey: rsvpInvite(link).queryKey });
    void refreshHoldings('tickets');
  };

  return (
    <>
      <Section title={t('rsvp.areYouAttending')}>
        <View style={look.answers} role="radiogroup" aria-label={t('rsvp.areYouAttending')}>
          {ANSWERS.map((answer) => (
            <ChoiceButton
              key={answer}
              label={t(`rsvp.${answer}`)}
              isChosen={answer === chosen}
              isHeld={answer === previous}
              disabled={ticketIssued || answer === previous}
              onPress={() => setPressed(answer)}
              style={[look.answer, ticketIssued && look.locked]}
            />
          ))}
        </View>
      </Section>
      {ticketIssued && <ClosedLine />}
      {!ticketIssued && earlierText !== '' && (
        <Text style={look.earlier}>
          {t('rsvp.alreadySubmittedWithResponse', { response: earlierText })}
        </Text>
      )}
      {isMismatch && <Banner text={t('rsvp.emailMismatch')} />}
      {/* If only the reply was lost, the invitation now has the answer. */}
      {failure && failure.response !== previous && <Banner text={failure.message} />}
      <Button
        variant="light"
        title={ticketIssued ? t('rsvp.responseLocked') : t('common.confirm')}
        disabled={chosen === undefined || ticketIssued || isMismatch}
        loading={submission.isBusy}
        onPress={() => chosen !== undefined && void submission.run(() => submit(chosen))}
      />
    </>
  );
}

const Banner = ({ text }: { text: string }) => (
  <Text style={look.banner} {...ALERT}>
    {text}
  </Text>
);

const look = StyleSheet.create({
  answers: { flexDirection: 'row', gap: 12, marginTop: 4 },
  answer: { flex: 1 },
  locked: { opacity: 0.5 },
  earlier: { ...font('regular', 14, 20), color: colors.error[500] },
  banner: {
    ...font('medium', 14, 20),
    padding: 12,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: colors.error[800],
    color: colors.text.inverse,
  },
});
