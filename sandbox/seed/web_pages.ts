/** The web pages that menus and banners of the home page lead to: title, picture, and what it is about. */
export const webPages: Record<string, [title: string, picture: string, ...points: string[]]> = {
  'online-supervision/index.html': [
    '装修管家',
    'banners/steward',
    '管家每周到场两次，照片和视频同步到手机。',
    '水电、防水、泥木、油漆四个节点，先验收后付款。',
    '施工问题 24 小时内响应。',
  ],
  'review-quotation/index.html': [
    '审核报价',
    'menus/quotation',
    '上传别家的报价单，预算师逐项核对。',
    '漏项、重复收费和虚高单价会用红字标出。',
    '一般两小时内出结果。',
  ],
  'construction-quotation/construction-insurance.html': [
    '施工保险',
    'menus/insurance',
    '施工期间的人身意外和邻里漏水都在保障内。',
    '最高保额 100 万元，保单随合同一起生效。',
  ],
  'construction-quotation/loan.html': [
    '装修贷款',
    'menus/loan',
    '最高 30 万元，最长 60 期。',
    '按施工进度放款，没用到的部分不计息。',
  ],
  'activity/season.html': [
    '新房装修季',
    'banners/season',
    '活动期间免费上门量房，30 天内出完整设计方案。',
    '签约即送全屋 BIM 模型，所见即所得。',
  ],
};
