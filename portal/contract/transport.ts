import type { Catalogue } from '../contract';

/** Bus passes, routes and trips. */
export const transport: Catalogue = {
  'api-app/transport/myTransport.php': {
    transport_getMyBusPassRequests: {
      faculty: 'institute_id, user_id, user_role=employee, page_index: number, limit=10',
      learner: 'institute_id, user_id, user_role=student, page_index=1, limit=10',
      parent: 'institute_id, page_index, limit=10, from_date, to_date, user_id, user_role, status',
    },
    transport_cancelBusPassRequest: { learner: 'institute_id, user_id, request_id' },
    transport_getStopSchedules: { 'learner, parent': 'institute_id, stop_id' },
  },
  'api-app/transport/schedule.php': {
    transport_addPassengersToSchedule: {
      learner: `
        institute_id, schedule_id, user_role=student, user_id_array: list, aca_yr, sid, group_id,
        user_stop, from_date, to_date, status=pending, amount=0, requested_by, entry_from=transport`,
      parent: `
        institute_id, schedule_id, user_role, user_id_array: list, aca_yr=, sid=, group_id=, user_stop,
        from_date, to_date, status=issued, amount, requested_by: list, entry_from=transport`,
    },
    transport_getScheduledPassengers: {
      faculty: [
        'institute_id, schedule_id, page_index=, limit=, user_name=',
        `
          institute_id, schedule_id, page_index=1, limit=250, user_name, InputUserId, InputUserRole?,
          deviceId?, apiName=transport_getScheduledPassengers`,
      ],
    },
    transport_cancelScheduleTrips: {
      faculty: `
        institute_id, trips_id_array: list, updated_by, academicYear?, InputUserId, InputUserRole?,
        deviceId?, apiName=transport_cancelScheduleTrips`,
    },
  },
  'api-app/transport/settings/stops.php': {
    GetTransportStopList: {
      learner: 'institute_id',
      parent: 'institute_id, page_index, limit=10, search_stop',
    },
  },
  'api-app/transport/trips.php': {
    transport_checkIsDriverOrAssistant: { faculty: 'institute_id, faculty_id' },
    transport_getMyRides: {
      faculty: [
        `
          institute_id, page_index=, limit=, selected_date, faculty_id, status, vehicle_id=,
          search_route=, assistant_id=, driverOrAssistantId`,
        `
          institute_id, page_index=, limit=, selected_date, faculty_id,
          status=|upComing|completed|cancelled|started, vehicle_id=, search_route, assistant_id=,
          driverOrAssistantId`,
      ],
    },
    transport_addPassengerAttendance: {
      faculty: [
        'institute_id, trip_id, passenger_id_array: list',
        `
          institute_id, trip_id, passenger_id_array: list, InputUserId, InputUserRole?, deviceId?,
          apiName=transport_addPassengerAttendance`,
      ],
    },
    transport_TripMarkAsCompleted: {
      faculty: [
        'iid, scheduleId, tripId, updateBy',
        `
          iid, scheduleId, tripId, date, updatedBy, endTime, endKilometer, InputUserId, InputUserRole?,
          deviceId?, apiName=transport_TripMarkAsCompleted`,
      ],
    },
    transportTripMarkAsStarted: {
      faculty: `
        iid, scheduleId, tripId, date, updateBy, startTime, startKilometer, InputUserId, InputUserRole?,
        deviceId?, apiName=transportTripMarkAsStarted`,
    },
    transport_getPassengerWiseScheduledTrips: {
      parent: 'institute_id, page_index, limit=10, from_date, to_date, user_id, role, status',
    },
    GetTransportRouteStopsListWithTime: { parent: 'route_id, tripUniqueId, institute_id' },
  },
};
