/** The entries that a share sheet can have, with their icons. */
export const icons = {
  微信好友: 'wechat',
  发送给微信好友: 'wechat',
  朋友圈: 'wechat-moments',
  分享到微信朋友圈: 'wechat-moments',
  生成二维码: 'qr',
  制作海报: 'photo',
  制作H5: 'description',
  微官网: 'wap-home',
  ZOPH社区: 'friends',
}

export type ShareWay = keyof typeof icons
