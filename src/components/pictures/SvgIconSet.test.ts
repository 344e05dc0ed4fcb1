import { parse } from 'react-native-svg';
import { SvgIconSet } from './SvgIconSet';

const names = `
  activeBioMetricLogs bioMetricLogs activeScan scan
  appliedFineIcon balanceIcon currencyIcon issueIcon
  renewedIcon returnedIcon approveIndentActive approveIndentInactive
  attachment attendance attendanceActive attendanceHostel
  calendarActive calendarInactive calender calenderCheck
  calenderTime consumptionActive consumptionInactive coupon
  couponGreen couponPending courseActive courseInactive
  dashboardActive dashboardInActive departureIcon returnIcon
  description docSvg musicSvg playSvg
  driverTrip driverTripActive dropIcon nonConsumableIcon
  dueCalenderSvgIcon issuedCalenderIcon returnedCalendarIcon filterIcon
  gatePass gatePassActive gatepassIcon hostel
  hostelActive hostelIcon indentActive indentInactive
  issueIndentInactive issueeIndentActive leaveActive leaveInactive
  location locationHome markAbsent meetingActive
  meetingInActive menteeActive menteeInactive noteIcon
  raiseIndentActive raiseIndentInactive reasonIcon roomIcon
  referralOrg rewardEarned remark removeMentee
  rewardsIcon scanActive scanInactive selectedGatepassIcon
  selectedHostelIcon updateResponse
`;

test('the set holds every icon in order, each a whole document with its size', () => {
  expect(Object.keys(SvgIconSet)).toEqual(names.trim().split(/\s+/));
  for (const [name, xml] of Object.entries(SvgIconSet)) {
    const { tag, props } = parse(xml) ?? {};
    expect({ name, tag, viewBox: props?.viewBox }).toEqual({
      name,
      tag: 'svg',
      viewBox: `0 0 ${props?.width} ${props?.height}`,
    });
  }
});
