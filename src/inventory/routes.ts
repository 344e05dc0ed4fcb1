/*
 * Registers the inventory screens with the app's navigation and types what each one is opened
 * with. The parameter types are merged into React Navigation's global list, and every route name
 * below has its entry there, so the two have to be renamed together. Screens are loaded through
 * dynamic imports, so their code is fetched when load is called, not when this list is read.
 */
import type { Route } from '@/navigation';
import type { Id } from '@/storage';
import type { Consumption } from './consumption/records';
import type { Indent } from './records';

export interface OpenedIndent {
  indent: Indent;
  /** To decide about it. */
  isApproverList?: boolean;
  /** Made inactive, it can only be read. */
  isInactive?: boolean;
}

/**
 * The indent is required, unlike in IndentRequest, because there is no handing over without one.
 */
export interface OpenedStoreIndent {
  indentDetails: Indent;
}

export interface IndentRequest {
  /** The one to change; a new one without it. */
  indentDetails?: Indent;
  /** A keeper asks for somebody else. */
  forOthers?: boolean;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      FacultyInventoryNewBottomTabs: object | undefined;
      StudentRaiseIndent: object | undefined;
      IndentDetails: OpenedIndent;
      StudentIndentDetails: OpenedIndent;
      /**
       * Undefined is allowed because a new request needs no parameters; passing indentDetails
       * makes it a change.
       */
      CreateIndentRequest: IndentRequest | undefined;
      IssueQuantity: OpenedStoreIndent;
      ReturnQuantity: OpenedStoreIndent;
      AssetMovement: { userAssetId: string; assetSeries: Id };
      ConsumptionDetails: { consumptionDetails: Consumption };
      CreateConsumptionRequest: { consumptionDetails?: Consumption } | undefined;
    }
  }
}

const details = () => import('./indents/IndentDetails');
/**
 * Issuing and returning share this page and the same parameter type, so the parameters alone don't
 * tell which of the two was opened.
 */
const handOver = () => import('./store/HandOverPage');

export const inventoryRoutes: Route[] = [
  {
    name: 'FacultyInventoryNewBottomTabs',
    load: () => import('./InventoryShell'),
    tabs: ['FacultyIndentTabs', 'ApproveIndent', 'IssueIndent'],
  },
  { name: 'StudentRaiseIndent', title: 'Inventory', load: () => import('./indents/MyIndents') },
  { name: 'IndentDetails', title: 'Indent Details', load: details },
  { name: 'StudentIndentDetails', title: 'Indent Details', load: details },
  { name: 'CreateIndentRequest', title: 'Indent Request', load: () => import('./indents/IndentForm') },
  { name: 'IssueQuantity', title: 'Issue Quantity', load: handOver },
  { name: 'ReturnQuantity', title: 'Return Quantity', load: handOver },
  { name: 'AssetMovement', title: 'Asset Details', load: () => import('./store/AssetMovement') },
  {
    name: 'ConsumptionDetails',
    title: 'Daily Consumption',
    load: () => import('./consumption/ConsumptionDetails'),
  },
  {
    name: 'CreateConsumptionRequest',
    title: 'Daily Consumption',
    load: () => import('./consumption/ConsumptionForm'),
  },
];
