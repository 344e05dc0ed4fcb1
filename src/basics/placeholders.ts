import { escapeHtml } from './texts';

/** A value as it may stand in a document: neither markup nor a placeholder. */
export const documentText = (value: unknown) =>
  escapeHtml(String(value ?? '')).replace(/[{}]/g, (brace) => (brace === '{' ? '&#123;' : '&#125;'));

/** Markup of our own that goes into a document as it is. */
export class Markup {
  constructor(readonly html: string) {}
}

/**
 * Fills the placeholders of an institute's template, `{Like_this}`, with whatever the portal sent for them. Where the
 * value is undefined the placeholder stays.
 */
export const fillPlaceholders = (
  template: string,
  valueFor: (name: string) => unknown,
  placeholder = /\{(\w+)\}/g,
): string =>
  template.replace(placeholder, (written, name) => {
    const value = valueFor(name);
    if (value === undefined) return written;
    return value instanceof Markup ? value.html : documentText(value);
  });

/** The fields that institutes' templates know by names of their own, whatever the document. */
export const placeholderFields: Record<string, string> = {
  Student_first_name: 'firstName',
  Student_last_name: 'lastName',
  Student_mobile_number: 'mobileNumber',
  Student_father_name: 'studentFatherName',
  Student_father_full_name: 'fatherFullName',
  Student_mother_name: 'studentMotherName',
  Student_email: 'registeredEmail',
  Parent_group_name: 'parentGroupName',
  Receipt_number: 'referenceNumber',
  category: 'studentCategory',
  Payment_category: 'paymentCategory',
  Stream: 'streamName',
  Group: 'groupName',
  Year_of_Admission: 'admissionYear',
};
