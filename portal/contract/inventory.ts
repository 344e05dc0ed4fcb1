import type { Catalogue } from '../contract';

/** Stores, indents and issued assets. */
export const inventory: Catalogue = {
  'api-app/inventory/inventory.php': {
    inventory_getUserAssignedRole: {
      faculty: 'institute_id, facultyId, userRole=employee',
      learner: 'institute_id, facultyId, userRole',
    },
    inventory_getMyIndentList: {
      faculty: 'iidArray: record, faculty_id, offset, limit=10, status',
      learner: 'iidArray, faculty_id, offset, limit=10, status',
    },
    inventory_deleteRaisedIndent: { 'learner, faculty': 'institute_id, unique_ids: list, facultyId' },
    inventory_getIndentApprovalList: {
      faculty: 'iidArray: record, faculty_id, offset, limit=10, status=active|inactive',
    },
    inventory_approveIndent: {
      faculty: `
        iidArray: record, employeeDetails: record, approver_id, approved_quantity, approver_comment,
        action`,
    },
    inventory_getFacultyLinkedDepartments: {
      learner: 'iidArray, faculty_id, offset, limit=10, role=student',
      faculty: 'iidArray, offset, limit=10, faculty_id, filter_name?=',
    },
    inventoryGetCentralStoreAvailableAssetList: {
      faculty: 'iidArray, page_index, limit=25, filter_name',
    },
    inventory_getDepartmentsList: {
      faculty: [
        'iidArray, offset, limit=10, filter_name=, status=active',
        'iidArray, offset=0, limit=500, faculty_id, status=active',
        'iidArray: record, offset=, limit=, faculty_id, status=active, all=all',
      ],
    },
    inventory_raiseIndent: {
      faculty: `
        institute_id, iidArray, aca_yr, asset_id: record, raised_by_user_id, raised_by_user_role,
        inventory_department_id, requestor_expected_date, request_note, number_of_days, number_of_hours,
        requester_department_id, issued_to_type=department|user, added_by?`,
      learner: `
        institute_id, iidArray, aca_yr, asset_id: record, raised_by_user_id, raised_by_user_role,
        inventory_department_id, requestor_expected_date, request_note, number_of_days, number_of_hours,
        requester_department_id=, issued_to_type=user`,
    },
    inventory_updateRaisedIndent: {
      faculty: `
        unique_id, institute_id, aca_yr, asset_id, raised_by_user_id, raised_by_user_role,
        inventory_department_id, requestor_expected_date, request_note, requested_quantity,
        number_of_days, number_of_hours, requester_department_id, issued_to_type=department|user`,
      learner: `
        unique_id, institute_id, aca_yr, asset_id, raised_by_user_id, raised_by_user_role,
        inventory_department_id, requestor_expected_date, request_note, requested_quantity,
        number_of_days, number_of_hours, requester_department_id=, issued_to_type=user`,
    },
    inventory_getRaisedIndentList: {
      faculty: `
        institute_id, iidArray, offset, limit=10, filterAssetName, filterDepartment: text,
        filterRaisedOn=, linkedWithPR=, issueStatus=|Issued|Pending,
        returnStatus=|Returned|Partially Returned, issuerStoreIdArray: list, status=active`,
    },
    inventory_issueAsset: {
      faculty: `
        institute_id, iidArray, facultyId, indent_uids: list, issuer_note, issued_quantity,
        issuer_status=Issued, expected_return_date, sub_asset_ids: list, asset_id, issued_to_user_id,
        departmentName, issuer_department, to_department_id`,
    },
    inventory_returnAsset: {
      faculty: `
        institute_id, iidArray, indent_uids: list, return_note, return_quantity, return_status=Returned,
        return_date, sub_asset_ids: list, asset_id, facultyId`,
    },
    inventory_getSubAssetList: { faculty: 'institute_id, iidArray: list, userassetId, seriesId' },
    inventoryGetStoreWiseAssetCount: {
      faculty: 'institute_id, iidArray: record, sub_asset_id, page_index=, limit=',
    },
    inventoryGetAssetMovementHistory: { faculty: 'institute_id, iidArray: record, sub_asset_id' },
  },
  'api-app/inventory/inventoryDailyConsumption.php': {
    inventory_getDailyConsumption: {
      faculty: `
        institute_id, iidArray: record, faculty_id, offset, limit=10, filterStatus=, filterFromDate=,
        filterToDate=, status=active|inactive`,
    },
    inventory_activeInactiveDailyConsumption: {
      faculty: 'institute_id, unique_ids: list, facultyId, my=my, status=inactive',
    },
    inventory_addDailyConsumption: {
      faculty: `
        institute_id, acayr, stream_id, group_id, subject_id, number_of_users: text, date_of_consumption,
        added_by, consumed_asset_details: record, consumed_from_department, batch_id, session_id, my=my`,
    },
    inventory_updateDailyConsumption: {
      faculty: `
        uid, institute_id, acayr, stream_id, group_id, subject_id, number_of_users: text,
        date_of_consumption, added_by, consumed_asset_details: record, batch_id`,
    },
  },
  'api-app/inventory/inventoryDetails.php': {
    inventory_getIssuedAssetList: {
      faculty: 'institute_id, iidArray: record, indentIds: list, facultyId',
      learner: 'institute_id, iidArray, indentIds: list, facultyId',
    },
    inventory_updateReceivedAssetList: {
      'learner, faculty': `
        institute_id, facultyId, asset_ids: list, indentIds: list, assetObjArray: list`,
    },
    inventory_getIssuedSubAssetHistory: { faculty: 'institute_id, iidArray, indent_id, offset=0' },
    inventory_getAllSubAssetSeries: { faculty: 'institute_id, iidArray: record, status=active' },
  },
  'api-app/inventory/inventorySettings.php': {
    inventory_getShowStockStatus: { 'learner, faculty': 'iid' },
    inventoryGetAssignedStoreAvailableAssetListForSelectedDepartment: {
      'learner, faculty': `
        indentDepartmentId, iidArray, faculty_id, page_index, limit=10, filterAssetName`,
      faculty: [
        `
          iidArray, asset_id, page_index=0, limit=10, sub_asset_data_required=true, user_id,
          storeIdArray: list`,
        'indentDepartmentId, iidArray: record, page_index, limit=20, filterAssetName',
      ],
    },
  },
  'api/inventory/inventory.php': {
    inventory_asset_catalogue_balance: {
      faculty: 'asset_catatlogue_id, iidArray: record, department_id',
    },
  },
};
