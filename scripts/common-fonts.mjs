// Makes small Chinese fonts for browsers, which are slow to read large ones: with the characters that nearly every page
// has. The whole font is only fetched for a text with others.
// Run it after a change of the fonts, or of many texts: node scripts/common-fonts.mjs
import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import subsetFont from 'subset-font'
import { root } from './lib.mjs'

const FREQUENT =
  '的一是在不了有和人这中大为上个国我以要他时来用们生到作地于出就分对成会可主发年动同工也能下过子说产种面而方后多定行学法所民得经十三之进着等部度家电力里如水化高自二理起小物现实加量都两体制机当使点从业本去把性好应开它合还因由其些然前外天政四日那社义事平形相全表间样与关各重新线内数正心反你明看原又么利比或但质气第向道命此变条只没结解问意建月公无系军很情者最立代想已通并提直题党程展五果料象员革位入常文总次品式活设及管特件长求老头基资边流路级少图山统接知较将组见计别她手角期根论运农指几九区强放决西被干做必战先回则任取据处队南给色光门即保治北造百规热领七海口东导器压志世金增争济阶油思术极交受联什认六共权收证改清己美再采转更单风切打白教速花带安场身车例真务具万每目至达走积示议声报斗完类八离华名确才科张信马节话米整空元况今集温传土许步群广石记需段研界拉林律叫且究观越织装影算低持音众书布复容儿须际商非验连断深难近千周委素技备半办青省列习响约支般史感便团往历市克何除消构府称太准精值号率族维划选标写存候毛亲快效斯院查江型眼王按格养易置派层片始却专状育厂京识适属圆包火住调满县局照参红细引听该价严'
const AT_HOME =
  '爸妈奶爷婆外公姥姑叔舅姨哥姐弟妹娃宝贝吸瓶消毒暖冲泡烘煮洗澡睡觉晚早午夜玩喝吃饭哭笑抱亲乖甜梦星云雪雨晴春夏秋冬鱼兔熊猫龙虎狗鸟花草树果糖豆米朵厨房卧客厅卫浴室书阳台车库办公园阁楼婴幼童左右旁新旧备用便携' +
  '吧吗呢哦呀啦嘛哈嘿喂嗯噢诶咱俩您谁哪锅碗盆桶杯勺筷盘壶罐盒箱柜袋床桌椅凳沙灯窗帘锁钥匙镜毯枕垫纸巾衣裤裙鞋帽袜套尿湿擦扫拖刷晾晒叠拾搬摆挂贴修换充插拔按钮键启停温凉冷冻冰烫煲汤粥菜肉蛋虾汁茶咖啡盐酱醋辣苦酸咸淡鲜嫩软硬脆干净脏臭香味吹扇视摇推辅食钙锌素疫苗针药医诊护检围育乳胸腺堵涨疼痛摩揉捏轻缓慢奏韵频档模静响铃闹钟醒示计划排预末祝福恭喜感谢抱歉请忙累困饿渴冒烧咳嗽肚背肩颈腿脚臂指甲眼睛耳鼻嘴牙齿皮肤健康胖瘦矮丑帅漂亮爱恋婚孕产妇月嫂邻居朋友同学师傅阿姨陪伴带娃逛街购物买卖钱贵宜券送礼寄快递拍照录像视频聊微信网址账户密码登录注册忘记找丢借还借租搬退赶迟早晨凌昨今明后周星期季岁'
const NAMES =
  '李王张刘陈杨黄赵吴周徐孙马朱胡郭何林高罗郑梁谢宋唐许韩冯邓曹彭曾肖田董袁潘于蒋蔡余杜叶程苏魏吕丁任沈姚卢姜崔钟谭陆汪范金石廖贾夏韦付方白邹孟熊秦邱江尹薛闫段雷侯龙史陶黎贺顾毛郝龚邵万钱严武戴莫孔向汤涵萱梓轩浩然欣怡墨宇晨诺依佳伊晓琪语嘉乐悦彤睿博俊杰泽铭瑞昊天宁静雅芳丽娜婷婧文'

const texts = (language) =>
  Object.entries(
    JSON.parse(readFileSync(join(root, `src/config/i18n/texts/${language}.json`), 'utf8')),
  ).flat()
const han = new Set(
  [...texts('zh'), ...texts('en'), FREQUENT, AT_HOME, NAMES].join('').match(/\p{Script=Han}/gu),
)
const span = (from, to) => Array.from({ length: to - from + 1 }, (_, i) => String.fromCodePoint(from + i))
// Without quotation marks and the ellipsis, as in the whole fonts (see fonts.mjs).
const common = [
  ...new Set([
    ...span(0x20, 0x24f),
    ...span(0x2010, 0x2016),
    ...span(0x3000, 0x3011),
    ...span(0xff01, 0xff5e),
    ...han,
  ]),
]

const fonts = join(root, 'src/assets/fonts')
for (const face of ['Normal', 'Regular', 'Medium', 'Bold', 'Heavy']) {
  const whole = readFileSync(join(fonts, `HanSans-${face}.otf`))
  const cut = await subsetFont(whole, common.join(''), { targetFormat: 'sfnt' })
  writeFileSync(join(fonts, `HanSansCommon-${face}.otf`), cut)
}
