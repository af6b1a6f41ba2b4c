/** A document of the CMS. Copies in other languages have ids of their own; see `translation.metadata`. */
export interface CmsDocument {
  _id: string;
  _type: string;
  language?: string;
  [field: string]: unknown;
}
