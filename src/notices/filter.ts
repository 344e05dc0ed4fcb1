import type { Account, Id } from '@/storage';
import { readers } from './readers';

/** Narrows a list of notices; its members are sent as they are called here. */
export interface NoticeFilter {
  filter_title: string;
  filter_category?: Id;
  filter_category_name?: string;
  /** "YYYY-MM-DD", or empty. */
  filter_from_date: string;
  filter_to_date: string;
  filter_unread: boolean;
  filter_bookmark: boolean;
  filter_day_type: '' | 'today' | 'week' | 'month';
  filter_added_by?: Id[];
  filter_posted_by_id_array: Id[];
  isFilterApply: boolean;
}

export const noFilter: NoticeFilter = {
  filter_title: '',
  filter_category: '',
  filter_from_date: '',
  filter_to_date: '',
  filter_unread: false,
  filter_bookmark: false,
  filter_day_type: '',
  filter_posted_by_id_array: [],
  isFilterApply: false,
};

/** The filter as the account's requests carry it. */
export const filterToSend = ({ kind }: Account, filter: NoticeFilter): NoticeFilter => ({
  ...filter,
  filter_from_date: readers[kind].writeDay(filter.filter_from_date),
  filter_to_date: readers[kind].writeDay(filter.filter_to_date),
});
