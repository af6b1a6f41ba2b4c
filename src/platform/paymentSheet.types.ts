/** One payment, as the provider's sheet is given it. */
export interface PaymentSession {
  type: 'OneOff';
  paymentIntentId: string;
  clientSecret: string;
  currency: string;
  countryCode: string;
  /** In major units. */
  amount: number;
  orderId: string;
  /** The back end's own id, by which its status is asked for. */
  paymentId: string;
  isBillingRequired: boolean;
  /** In the order in which the sheet offers them. */
  paymentMethods: string[];
}

export interface PaymentSheet {
  /** Once, before the first payment. */
  initialise(): Promise<void>;
  /** Ends when the sheet closes. What it says is no proof of payment. */
  open(session: PaymentSession): Promise<{ status: string } | undefined>;
}
