/*
 * Holds the fixed lists, picture addresses and guide texts that are read through one constant
 * object. The long lists are kept as plain text and cut up once, when the module loads: `words`
 * splits at white space, and the subject text is first split at commas into pairs. The addresses
 * are put together from the roots in `settings` at the same moment, so a root that changed later
 * would not reach them.
 */
import { settings } from '@/app/settings'

const nation = `
  汉族 蒙古族 回族 藏族 维吾尔族 苗族 彝族 壮族 布依族 朝鲜族 满族 侗族 瑶族 白族 土家族 哈尼族 哈萨克族 傣族 黎族 傈僳族
  佤族 畲族 高山族 拉祜族 水族 东乡族 纳西族 景颇族 柯尔克孜族 土族 达斡尔族 仫佬族 羌族 布朗族 撒拉族 毛难族 仡佬族 锡伯族
  阿昌族 普米族 塔吉克族 怒族 乌孜别克族 俄罗斯族 鄂温克族 崩龙族 保安族 裕固族 京族 塔塔尔族 独龙族 鄂伦春族 赫哲族 门巴族
  珞巴族 基诺族 其他民族`

/**
 * The order counts: the boys come first, so index 4 of the finished list is girl01.
 */
const studentAvatars = 'boy01 boy02 boy03 boy04 girl01 girl02 girl03 girl04'
const parentAvatars =
  'aunt didi father gege grandfather grandfather2 grandmother grandmother2 jiejie meimei mother uncle'

/** Subjects as the service spells them, each with its picture, whose first two letters are its folder. */
const subjectPictures = `
  美术 ym, 儿童画 ym-children, 文化 ym-children, 体育 ym-children, 素质教育 ym-children, 成人美术 ym-adult,
  素描 ym-sketch, 速写 ym-qs, 国画 ym-tcp, 版画 ym-print, 油画 ym-op, 雕塑 ym-sculpture, 动漫 ym-ca, 艺术设计 ym-al,
  陶艺 ym-clay, 摄影 ym-photo, 其他美术 ym-other,
  书法 ws, 硬笔书法 ws-hard, 软笔书法 ws-soft, 软硬混合 ws-both,
  舞蹈 yw, 舞蹈基础 yw-basis, 舞蹈混排 yw-mix, 民族舞 yw-folk, 古典舞 yw-classical, 芭蕾舞 yw-ballet, 现代舞 yw-modern,
  爵士舞 yw-jazz, 肚皮舞 yw-belly, 踢踏舞 yw-tap, 拉丁舞 yw-latin, 摩登舞 yw-Ballroom, 街舞 yw-street,
  时尚舞蹈 yw-fashion, 其他舞蹈 yw-other,
  武术搏击 tw, 武术 tw-kongfu, 跆拳道 tw-taekwondo, 太极拳 tw-taiji, 剑道 tw-kendo, 其他搏击 tw-other,
  综合素质 wt, 主持演讲 wt-speech, 国学礼仪 wt-comity, 益智玩具 wt-puzzle, 机器人 wt-robot, 编程 wt-coding,
  科学实验 wt-scientific-experiment, 其他综合 wt-other,
  民族乐器 yz, 古筝古琴 yz-koto, 笛萧 yz-flute, 古筝 yz-koto, 葫芦丝 yz-hulusi, 二胡 yz-2hu, 琵琶 yz-pipa,
  其他民乐 yz-other,
  西洋乐器 yx, 钢琴 yx-piano, 小提琴 yx-violin, 吉他 yx-guitar, 尤克里里 yx-ukulele, 架子鼓 yx-drumset,
  萨克斯 yx-saxophone, 口琴 yx-harmonica, 手风琴 yx-accordian, 其他洋乐 yx-other,
  声乐 ys, 试唱练耳 ys-basis, 声乐进阶 ys-advance, 合唱 ys-chorus,
  棋类 wq, 围棋 wq-weichi, 五子棋 wq-five, 象棋 wq-chinesechess, 国际象棋 wq-chess, 其他棋类 wq-other,
  球类 tq, 羽毛球 tq-badminton, 兵乓球 tq-pingpong, 篮球 tq-basketball, 足球 tq-football, 排球 tq-volleybal,
  网球 tq-tennis, 高尔夫球 tq-golf, 冰球 tq-hockey, 其他球类 tq-other,
  特色体育 tt, 游泳 tt-swimming, 滑轮 tt-wheel, 健身瑜伽 tt-yoga, 室内攀爬 tt-rockclimbing, 其他运动 tt-other,
  其他文化 ww, 文化1 ww1, 文化2 ww2, 文化3 ww3, 文化4 ww4, 文化5 ww5, 文化6 ww6, 文化7 ww7, 文化8 ww8, 文化9 ww9`

/**
 * Without the trim, a text that starts with a line break would give an empty first item. An empty
 * text still gives one empty item, not an empty list.
 */
const words = (text: string): readonly string[] => text.trim().split(/\s+/)

/**
 * Nothing is put between the root and the folder, so the setting has to end with a slash.
 * Students' pictures are jpg files, those of the parents png.
 */
const stuHeadIco: readonly string[] = words(studentAvatars).map((name) => `${settings.appFiles}headIco/stu/${name}.jpg`)
const parentHeadIco: readonly string[] = words(parentAvatars).map(
  (name) => `${settings.appFiles}headIco/parent/${name}.png`,
)

/**
 * A subject that isn't listed gives undefined, hence the Partial. The subject table looks its
 * pictures up here by name and asserts that they exist, so a subject added there needs an entry
 * here too. Of two entries with the same name the later one would win.
 */
const courseBgImg: Readonly<Partial<Record<string, string>>> = Object.fromEntries(
  subjectPictures.split(',').map((entry) => {
    // The entry is cut at white space, so neither part may contain a space. A trailing comma in
    // the text would leave `picture` undefined, and the next line would throw while the module
    // loads.
    const [subject, picture] = words(entry)
    // For "体育 ym-children" the folder is "ym", and the address ends in
    // subject_icon/ym/ym-children.png.
    return [subject, `${settings.staticPictures}subject_icon/${picture.slice(0, 2)}/${picture}.png`]
  }),
)

/** The folder of the pictures that guide tips name. */
export const guidePictures = `${settings.staticPictures}img_app/guide/`

/**
 * Each argument becomes a line of its own in `txt`; the picture is the same for every tip.
 */
const tip = (...lines: string[]) => ({ img: '1.png', txt: lines.join('\n') })

/** Pictures, first-use guides and the terms of sharing. */
export const config = {
  nation: words(nation),
  zhuanYeList: words('速写 素描 水粉 水彩 中国山水 中国花鸟 中国人物 硬笔 软笔 漫画'),
  jiBieList: words('1 2 3 4 5 6 7 8 9'),
  stuHeadIco,
  parentHeadIco,
  courseBgImg,

  /** By screen and step: what an empty list says. */
  guideTip: {
    homePage: {
      noPower: tip('动态还是空的哦'),
      noCourse: tip('在这里，您可以看到老师上传的学员作品和分享的动态', '现在就去开设您的第一个课程吧'),
      noClass: tip('恭喜您，成功开设了机构第一个课程', '现在再去开设您的第一个班级吧'),
      noStu: tip(
        '恭喜您，成功开设了机构第一个班级',
        '现在您可以给学员缴费分班啦',
        '如果您的学员较多，可联系客服帮您进行导入哦',
      ),
      over: tip('恭喜您成功完成开课、开班、录入学员流程', '更多高级功能可以通过上方在线客服获取详细说明'),
    },
    jiaowuMain: {
      noCourse: tip('在这里，您可以开设和管理机构的所有课程', '现在就去开设您的第一个课程吧'),
      noClass: tip('在这里，您可以开设和管理机构的所有班级', '现在就去开设您的第一个班级吧'),
    },
    addCourse: {
      noPriceStandard: tip(
        '每个课程都需要设置一个收费标准',
        '相同价格的课程可以使用同一个收费标准',
        '点击下方按钮新增一个收费标准吧',
      ),
    },
    addClass: {
      noCourse: tip('每个班级都需要设置一个所属课程', '相同课程的班级可以关联同一个课程', '点击下方按钮新增一个课程吧'),
    },
    orderCourse: { noStu: tip('在这里，您可以选择需要预约试课的学员', '点击下方按钮新增一个学员吧') },
    payEnroll: { noStu: tip('在这里，您可以选择需要缴费分班的学员') },
    renewalProcess: { noStu: tip('没有可以续费的学员') },
    payExtraProcess: { noStu: tip('没有可以补缴的学员') },
  },

  share: {
    scenes: {
      message: { label: '会话', value: 0 },
      friends: { label: '朋友圈', value: 1 },
      collect: { label: '收藏', value: 2 },
    },
    shareEvent: {
      checkInstalled: { id: 'check-installed', label: '是否安装了微信' },
      sendText: { id: 'send-text', label: '发送Text消息给微信' },
      sendPhotoLocal: { id: 'send-photo-local', label: '发送Photo消息给微信(本地图片)' },
      sendPhotoRemote: { id: 'send-photo-remote', label: '发送Photo消息给微信(远程图片)' },
      sendLinkThumbLocal: { id: 'send-link-thumb-local', label: '发送Link消息给微信(本地缩略图)' },
      sendLinkThumbRemote: { id: 'send-link-thumb-remote', label: '发送Link消息给微信(远程缩略图)' },
      sendMusic: { id: 'send-music', label: '发送Music消息给微信' },
      sendVideo: { id: 'send-video', label: '发送Video消息给微信' },
      sendApp: { id: 'send-app', label: '发送App消息给微信' },
      sendNongif: { id: 'send-nongif', label: '发送非gif消息给微信' },
      sendGif: { id: 'send-gif', label: '发送gif消息给微信' },
      sendFile: { id: 'send-file', label: '发送文件消息给微信' },
      auth: { id: 'auth', label: '微信授权登录' },
      testUrl: { id: 'test-url', label: '测试URL长度' },
      openProfile: { id: 'open-profile', label: '打开Profile' },
      openMp: { id: 'open-mp', label: '打开mp网页' },
      addCard: { id: 'add-card', label: '添加单张卡券至卡包' },
      addCards: { id: 'add-cards', label: '添加多张卡券至卡包' },
    },
  },
} as const
