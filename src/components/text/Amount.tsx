import { Text, type TextProps } from './Text';

export interface AmountProps extends Pick<TextProps, 'kind' | 'tone' | 'center'> {
  value: number | string | null | undefined;
  /** Written after the number, such as "/-". */
  end?: string;
}

/** 12000 gives "₹ 12000", "2500.5" gives "₹ 2500.50". */
export function rupees(value: AmountProps['value']) {
  const amount = Number(value ?? 0);
  if (Number.isNaN(amount)) return `₹ ${value}`;
  return `₹ ${Number.isInteger(amount) ? amount : amount.toFixed(2)}`;
}

export function Amount({ value, end = '', kind = 'amount', ...rest }: AmountProps) {
  return (
    <Text {...rest} kind={kind} style={{ fontVariant: ['tabular-nums'] }}>
      {rupees(value) + end}
    </Text>
  );
}
