import { readTopUps, type TopUp } from '../services/topup/topUpRecord';

/** An upgrade that is on sale, parsed from a back-end record with these fields. */
export const upgrade = (id: string | number, fields: object = {}): TopUp =>
  readTopUps([
    {
      id,
      display: `Paid TopUp - ${id}`,
      status: 'AVAILABLE',
      pricing: { amount: 150 },
      grants: [{ kind: 'ticket', tickettype_id: 'FRONT' }],
      ...fields,
    },
  ])[0]!;

export const pointsPackage = (points: number, fields: object = {}): TopUp =>
  upgrade(`points-${points}`, {
    grants: [{ kind: 'monetary', template_id: `TAVO-${points}` }],
    ...fields,
  });
