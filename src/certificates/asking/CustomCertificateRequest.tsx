/*
 * Takes a certificate from its form to a stored request and, where a fee is due, on to payment.
 * The requirement is read into fields, whose answers the kept form holds by label. Submitting a
 * form without problems asks for a code; once there is a codeId the dialog opens, and an accepted
 * code runs the request with the same fields and answers. The outcome lands in stored or refusal,
 * which decide the closing dialog.
 */
import { useState } from 'react';
import { show, snackbar, toast } from '@/basics';
import { type AskedAnswer, AskedField, Button, EmptyState, ResultDialog, Screen, Text } from '@/components';
import { closeScreen, useKeptForm, useParams } from '@/navigation';
import type { PickedFile } from '@/platform/files';
import { useStored } from '@/storage';
import { PayCertificate } from '../paying/PayCertificate';
import { type CertificateFee, feeOfNewRequest, isFree, titleOf } from '../records';
import { FeeTableField } from './FeeTableField';
import {
  type Answers,
  detailsOf,
  type FeeTable,
  problemsOf,
  type RequirementField,
  readRequirement,
  withoutFiles,
} from './requirement';
import { useCertificateRequest } from './useCertificateRequest';
import { VerifyOTPRequestComponent } from './VerifyOTPRequestComponent';

/** The form of one certificate, as the institute has put it together. */
export default function CustomCertificateRequest() {
  const { certificate } = useParams<'customCertificateRequest'>();
  const fields = readRequirement(certificate.requirement);
  // One field that can't be drawn closes the whole form, since its answer would be missing from
  // the request. An empty requirement gives an empty list, for which every is true: the form then
  // has no fields and needs only the code.
  const canBeFilled = fields?.every(({ asked, table }) => asked || table);
  // The form is a component of its own so that its hooks run only when there are fields to work
  // with.
  return fields && canBeFilled ? (
    <RequestForm fields={fields} />
  ) : (
    <EmptyState
      icon="university"
      title={titleOf(certificate)}
      text="This certificate can't be requested in the application. Please ask the office for it."
    />
  );
}

/**
 * Leaves the screen after a success, whether or not a payment followed. Closing a refusal only
 * clears its text, so the answers stay for another try.
 */
const leave = () => closeScreen('customCertificateRequest');

function RequestForm({ fields }: { fields: RequirementField[] }) {
  const { certificate } = useParams<'customCertificateRequest'>();
  const { studentData } = useStored();
  const form = useKeptForm<Answers>({
    name: `answers for certificate ${certificate.uniqueId}`,
    keep: (typed) => withoutFiles(fields, typed),
    start: {},
    check: (answers) => problemsOf(fields, answers),
  });
  // With a fee the payment opens, without one the success dialog; the two never show together.
  const [stored, setStored] = useState<{ message: string; fee?: CertificateFee }>();
  const [refusal, setRefusal] = useState<string>();
  const { ready, codeId, closeCode, code, request, percent } = useCertificateRequest(certificate, {
    written: JSON.stringify(detailsOf(fields, form.values)),
    onStored({ message = 'Certificate request successfull', certificateRequestUID: id }) {
      form.saved();
      const fee = feeOfNewRequest(certificate, id ?? '');
      // All three must hold. A paid certificate whose reply brings no id has no request to pay
      // for, so it ends in the plain success dialog.
      const isDue = !isFree(certificate) && !!id && fee.due > 0;
      // The choice of a gateway alone wouldn't say that the request is safe.
      if (isDue) show(snackbar(message));
      setStored({ message, fee: isDue ? fee : undefined });
    },
    onRefused: setRefusal,
  });
  // Both are undefined while there is no student data.
  const { streamId, groupId } = studentData ?? {};

  return (
    <Screen
      footer={
        <Button
          full
          label="Request OTP"
          disabled={!ready}
          loading={code.running || request.running}
          onPress={() => form.submit(() => code.run())}
        />
      }
    >
      <Text kind="title" role="heading">
        {titleOf(certificate)}
      </Text>
      {!certificate.requirement && (
        <Text>
          You can request the certificate by OTP verification.{'\n'}Please tap on Send OTP to verify button to
          proceed further.
        </Text>
      )}
      {fields.map((field) => (
        <Field key={field.label} of={field} {...form.field(field.label)} />
      ))}
      {codeId !== undefined && (
        <VerifyOTPRequestComponent
          title={titleOf(certificate)}
          email={studentData?.email ?? ''}
          codeId={codeId}
          percent={percent}
          callOff={request.callOff}
          resend={code}
          onVerified={() => request.run({ fields, answers: form.values, streamId, groupId })}
          onClose={closeCode}
        />
      )}
      <ResultDialog
        failed
        open={refusal !== undefined}
        title="Failed"
        text={refusal}
        onClose={() => setRefusal(undefined)}
      />
      <ResultDialog
        open={stored !== undefined && !stored.fee}
        title="Success"
        text={stored?.message}
        onClose={leave}
      />
      <PayCertificate fee={stored?.fee} onClose={leave} />
    </Screen>
  );
}

interface FieldProps {
  of: RequirementField;
  value?: Answers[string];
  error?: string;
  attempt?: number;
  onChange: (answer: Answers[string]) => void;
}

const megabyte = 1024 * 1024;

const files = {
  types: ['image/*', 'application/pdf'],
  hint: 'Upload 5 MB File',
  // A file of exactly 5,242,880 bytes is already left out, and one of unknown size counts as 0 and
  // passes. Of three files with one too large, two are accepted and a single toast is shown.
  judge: (picked: PickedFile[]) => {
    const accepted = picked.filter(({ size = 0 }) => size < 5 * megabyte);
    const said = accepted.length < picked.length ? [toast('File size should not be greater than 5 MB.')] : [];
    return { accepted, said };
  },
};

/**
 * A table of the office draws nothing here, but detailsOf still sends it as it came.
 */
function Field({ of: { asked, table, byOffice }, value, ...state }: FieldProps) {
  if (asked) return <AskedField asked={asked} value={value as AskedAnswer} files={files} {...state} />;
  if (!table || byOffice) return null;
  // Until the learner types, there is no answer and the certificate's own table is shown; the
  // first change stores a full copy.
  return <FeeTableField table={table} value={(value as FeeTable) ?? table} onChange={state.onChange} />;
}
