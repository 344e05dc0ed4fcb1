import type { Catalogue } from '../contract';

/** The library: books, e-resources, visits and stock. */
export const library: Catalogue = {
  'api-app/library/instructor.php': {
    getInstituteDetailsByIID: { parent: 'iid' },
    GetLibraryLocationList: { 'learner, faculty': 'iid' },
    GetInstituteLibraryRules: { faculty: 'iid' },
    GetAllMyIssuedResourceList: { faculty: 'iid, pageIndex, limitPerPage=10, userId, role=teaching' },
    GetLibraryAccessionSeries: { faculty: 'iid' },
    getLibraryDashboardCount: { faculty: 'iid, facultyId, role=teaching' },
    getLearnerIssuedResources: { faculty: 'studentid, institute_id, limitPerPage=25' },
  },
  'api-app/library/learner.php': {
    GetLibraryAccessionSeries: { 'learner, faculty': 'iid' },
    GetInstituteLibraryRules: { 'learner, faculty': 'iid' },
    getLibraryDashboardCount: {
      learner: 'iid, facultyId, role=student, iidArray: list',
      faculty: 'iid, facultyId, role, iidArray: list',
    },
    GetAllMyIssuedResourceList: {
      learner: 'iid, pageIndex, limitPerPage=10, userId, role=student, iidArray?: list',
      faculty: 'iid, pageIndex, limitPerPage=10, userId, role=faculty, iidArray: list',
    },
  },
  'api-app/library/library.php': {
    library_addEntryAdmin: {
      learner: `
        userId, instituteId, inDateTime=, outDateTime=, sectionId: text, facultyId, userRole=student,
        iidArray: list, source=Mobile, latitude, longitude`,
      faculty: `
        userId, instituteId, inDateTime=, outDateTime=, sectionId: text, facultyId, userRole=faculty,
        iidArray: list, source=Mobile, latitude, longitude`,
    },
    library_getEResources: {
      'learner, faculty': `
        instituteId, searchKeyword, filerTitle=, filterAuthor=,
        filterResourceType=|PDF|Doc|Audio|Video|URL, filterResourceCategory: [], filterDepartment: [],
        filterAcademicYear: [], filterSubject=, filterFromDate=, filterToDate=, filterSortBy=ASC,
        pageIndex, limit=10, iidArray: list`,
      learner: `
        instituteId, searchKeyword=, filerTitle=, filterAuthor=, filterResourceType=,
        filterResourceCategory: [], filterDepartment: [], filterAcademicYear: [], filterSubject=,
        filterFromDate=, filterToDate=, filterSortBy=ASC, pageIndex=1, limit=7, iidArray: list`,
    },
    library_addEResourceView: {
      faculty: 'instituteId, userId, userRole=teaching, eResourceId',
      learner: 'instituteId, userId, userRole=learner, eResourceId',
    },
  },
  'api-app/library/libraryLinkInstitute.php': {
    library_GetLinkedInstituteStatus: { learner: 'iid' },
    library_GetFacultyAssignedInstituteList: { faculty: 'facultyId' },
  },
  'api-app/library/publicLink.php': {
    getPublicLinkResourceData: {
      'learner, faculty': `
        instituteUrl, title=, author=, department, location, resourceType, accessionNo, isbnNo=,
        accessionSeriesId, limit, pageIndex, categoryId=, edition=, iidArray: list, searchKeyword`,
    },
    getPublicLinkIndividualResourceData: { 'learner, faculty': 'instituteUrl, uniqueId' },
  },
  'api-app/library/stockVerification.php': {
    getDashboardStockVerification: { faculty: 'iid' },
    addLibraryResourceStockVerification: { faculty: 'iid, facultyId, stock_verification_name' },
    updateLibraryResourceStockVerification: {
      faculty: 'iid, facultyId, uniqueId, stock_verification_name',
    },
    deleteLibraryResourceStockVerification: { faculty: 'iid, uniqueId' },
    addScannedResourceInStockVerification: {
      faculty: `
        iid, facultyId, library_resource_stock_verification_id, barcode_text: text, selectedAccessionsKey`,
    },
    getStockVerificationCount: { faculty: 'iid, stock_verification_id' },
    stockVerificationMarkAsInProcess: { faculty: 'iid, facultyId, stock_verification_id' },
    getStockVerificationScannedResourceList: {
      faculty: 'iid, uniqueId, pageIndex, limitPerPage=20, filterData: record',
    },
    changeStockVerificationCompletedStatus: {
      faculty: 'iid, facultyId, library_resource_stock_verification_id',
    },
  },
};
