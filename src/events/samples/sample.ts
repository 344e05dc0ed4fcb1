import { appConfig } from '@/basics';

/** What the sample screens show: nothing of it comes from the portal. */
export const sample = {
  title: 'Robotics Seminar',
  creator: 'Created by Meera Deshpande, 12 Jan 2022',
  when: 'Tuesday | Starts from 02:00 PM | 2 days',
  venue: 'Sahyadri Institute of Technology, Computer Engineering, Seminar Hall',
  price: 150,
  priceBefore: 200,
  due: 250,
  date: 'Tue, 25th jan, 2022 ',
  time: 'From 02:00 PM - 05:00 PM',
  person: 'Rahul Kulkarni',
  registration: 'SEM20417',
  banner: `${appConfig.URL}pictures/events/coding-marathon.svg`,
};
