/** A payment, in the form that the provider's payment sheet expects. */
export interface PaymentSession {
  type: 'OneOff';
  paymentIntentId: string;
  clientSecret: string;
  currency: string;
  countryCode: string;
  /** In major units. */
  amount: number;
  orderId: string;
  /** The back end's id of the payment, used to read its status. */
  paymentId: string;
  isBillingRequired: boolean;
  /** In the order the sheet offers them. */
  paymentMethods: string[];
}

export interface PaymentSheet {
  /** Must be called once, before the first payment. */
  initialise(): Promise<void>;
  /** Resolves when the sheet closes. Its result doesn't prove that the payment succeeded. */
  open(session: PaymentSession): Promise<{ status: string } | undefined>;
}
