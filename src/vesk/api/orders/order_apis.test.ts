import { CreateOrderEvent, OrderOrigin } from '../../event/orders/order_events';
import { CreateOrderApi } from './order_apis';

const base = { payType: '1', estateId: '7', productId: '31', number: '2', customerAddressId: 8 };

test.each([
  {
    event: { categoryTypeId: OrderOrigin.orderList, orderPayRecordDTO: { id: 6 }, actualIncomeAmount: '0' },
    params: { payType: 1, orderPayRecordDTO: { id: 6 }, actualIncomeAmount: '' },
  },
  {
    event: {
      ...base,
      categoryTypeId: OrderOrigin.sheet,
      payRecordType: '1',
      actualIncomeAmount: '0',
      totalAmount: '300',
      params: 'h5',
    },
    params: {
      payRecordType: '1',
      payType: '1',
      orderDetails: [{ productId: '31', number: '2', estateAreaAttributed: false, price: '300' }],
      receivableAmount: null,
      totalAmount: '300',
      estateId: '7',
      actualIncomeAmount: '0',
      params: 'h5',
    },
  },
  {
    event: { ...base, categoryTypeId: 3, remarks: '快点', params: 'h5' },
    params: {
      orderDetails: [{ productId: '31', number: '2', estateAreaAttributed: null, price: null }],
      payType: '1',
      estateId: '7',
      customerAddressId: 8,
      remarks: '快点',
      params: { origin: 'h5' },
    },
  },
  {
    event: { ...base, categoryTypeId: 3, remarks: '', params: null },
    params: {
      orderDetails: [{ productId: '31', number: '2', estateAreaAttributed: null, price: null }],
      payType: '1',
      estateId: '7',
      customerAddressId: 8,
    },
  },
])(
  'sends only the parameters that an order of the category $event.categoryTypeId needs',
  ({ event, params }) => {
    expect(CreateOrderApi.paramForEvent(new CreateOrderEvent(event))).toEqual(params);
  },
);
