/** A web page that presents an offer and leads back into the app with its one button. */
export interface Offer {
  title: string;
  slogan: string;
  /** A photo fills the top of the page; a picture in "menus/" is an icon beside the slogan. */
  picture: string;
  points: Record<string, string>;
  steps: string[];
  button: [label: string, channel: string, message: object];
  /** True: the page has its own title bar, because the menus of the Home tab open it without the app's bar. */
  isBare?: boolean;
}

const ask = (label: string, textData: string): Offer['button'] => [
  label,
  '_APP_ACTION_openChatCustomerService',
  { textData },
];

/** The web pages behind the menus and banners of the Home tab and the invitations of the Mine tab, by path. */
export const offers: Record<string, Offer> = {
  'online-supervision/index.html': {
    title: '装修管家',
    slogan: '不用天天跑工地',
    picture: 'menus/steward',
    points: {
      定期巡检: '管家每周到场两次，照片和视频同步到手机。',
      节点验收: '水电、防水、泥木、油漆四个节点，先验收后付款。',
      及时响应: '施工问题 24 小时内答复，整改后再复检。',
    },
    steps: ['告诉客服房屋位置和开工时间', '管家上门交底，装好摄像头', '在“我的服务”里随时看进度'],
    button: ask('预约管家', '我想预约装修管家'),
    isBare: true,
  },
  'review-quotation/index.html': {
    title: '审核报价',
    slogan: '每一笔钱都花得明白',
    picture: 'menus/quotation',
    points: {
      逐项核对: '预算师对照户型，核对别家报价单的工程量和单价。',
      标出问题: '漏项、重复收费和虚高单价会用红字标出。',
      免费快速: '不收费用，一般两小时内出结果。',
    },
    steps: ['把报价单拍照发给客服', '预算师逐项审核', '在会话里收到审核结果'],
    button: ask('免费审核', '我想请预算师审核报价单'),
    isBare: true,
  },
  'construction-quotation/construction-insurance.html': {
    title: '施工保险',
    slogan: '全面保障更安心',
    picture: 'menus/insurance',
    points: {
      人身意外: '施工人员在工地上发生意外，最高赔付 100 万元。',
      邻里损失: '施工造成的漏水、墙体开裂都在保障内。',
      保障期间: '保单随合同一起生效，到竣工验收为止。',
    },
    steps: ['向客服提供施工地址和工期', '核对保障内容', '开工前收到电子保单'],
    button: ask('咨询投保', '我想了解施工保险'),
    isBare: true,
  },
  'construction-quotation/loan.html': {
    title: '装修贷款',
    slogan: '住进新家就是快',
    picture: 'menus/loan',
    points: {
      额度与期限: '最高 30 万元，最长 60 期。',
      按进度放款: '每个节点验收后放款，没用到的部分不计息。',
      提前还款: '满三期后可以随时结清，不收手续费。',
    },
    steps: ['告诉客服装修预算', '提交身份和房屋证明', '审批通过后随合同放款'],
    button: ask('咨询额度', '我想了解装修贷款'),
    isBare: true,
  },
  'activity/season.html': {
    title: '新房装修季',
    slogan: '0 元量房，30 天出方案',
    picture: 'cases/living_room_japandi_wide',
    points: {
      免费量房: '活动期间设计师免费上门，当天给出户型建议。',
      签约有礼: '签约即送全屋 BIM 模型，所见即所得。',
    },
    steps: ['预约上门时间', '和设计师确认风格与预算', '收到完整方案和报价'],
    button: ask('立即预约', '我想预约免费量房'),
  },
  'designer-apply/index.html': {
    title: '成为云设计师',
    slogan: '让好设计被更多业主看见',
    picture: 'cases/living_room_nordic_wide',
    points: {
      平台派单: '按所在城市和擅长的方向匹配业主。',
      收入有保障: '设计费由平台托管，按节点结算。',
    },
    steps: ['填写申请', '通过审核', '完成闯关', '开通服务者账号'],
    button: ['立即申请', '_APP_ACTION_jumpToApplyDesigner', {}],
  },
  'worker-apply/index.html': {
    title: '成为工人',
    slogan: '凭手艺接单，按时拿工费',
    picture: 'sites/tiles',
    points: {
      就近接单: '水电、泥瓦、木作、油漆各工种均可报名。',
      结算及时: '工费由平台托管，验收后三天内结算。',
    },
    steps: ['准备身份证和三张过往工地的照片', '致电招募专员预约面试', '通过实操考核后开始接单'],
    button: ['电话报名', '_APP_ACTION_callPhone', { phone: '4008001234' }],
  },
};
