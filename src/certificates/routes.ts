import type { Route } from '@/navigation';
import type { CertificateCatalogueRow, CertificateRequestRow } from './records';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** A pushed message brings the id of a request. */
      CertificateList: { item?: string } | undefined;
      RequestNewCertificate: undefined;
      customCertificateRequest: { certificate: CertificateCatalogueRow };
      certificateViewTab: CertificateRequestRow;
    }
  }
}

export const certificateRoutes: Route[] = [
  { name: 'CertificateList', title: 'Certificates', load: () => import('./CertificateList') },
  {
    name: 'RequestNewCertificate',
    title: 'Request a Certificate',
    load: () => import('./asking/RequestNewCertificate'),
  },
  {
    name: 'customCertificateRequest',
    title: 'Request a Certificate',
    load: () => import('./asking/CustomCertificateRequest'),
  },
  { name: 'certificateViewTab', title: 'Certificate', load: () => import('./CertificateViewTab') },
];
