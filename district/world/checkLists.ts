// What is checked on a patrol: a list of questions for every kind of object and its categories.
import type { Kind } from '../../src/common/words/kinds'

/**
 * One object stands for a question in every list that asks it and in the lookup by id, so a change
 * made through one list shows in all the others.
 */
interface Question {
  /**
   * 70,001 plus the place in the common list of questions, so no two sections share a number.
   */
  id: number
  text: string
  /** 0 of the district, with at least one option; 2 added by a unit, without any. */
  standard: 0 | 2
  /** What may be wrong, to be ticked. */
  options: { id: number; name: string }[]
  /** What an inspector photographs there. */
  picture: string
}

/**
 * Some lists are built anew on each call, while others are the arrays of this module themselves,
 * so a caller has to copy the questions before sorting or changing them.
 */
interface CheckList {
  /** 1: the questions ask for what is wrong, so a "yes" is a hazard. */
  whether: 0 | 1
  questions: Question[]
}

/**
 * Every question of every section, in the order in which the sections are read. Ids come from the
 * length of this list, so a line inserted in the middle moves the ids of all questions after it,
 * and an id kept elsewhere would then mean another question. It has to stand above the first call
 * of the reader, which uses it while the module loads.
 */
const questions: Question[] = []
/**
 * Raised before each use, so the first option gets 80,001. The counter runs on across questions
 * and sections: the first section has 3 + 2 + 2 options and takes 80,001 to 80,007, and the next
 * one begins at 80,008.
 */
let lastOption = 80_000

/** Reads lines of "question | picture | what may be wrong / what else". */
const section = (lines: string): Question[] =>
  lines
    .trim()
    .split('\n')
    .map((line) => {
      // The third part is missing where a line has only one bar, and that alone makes the question
      // one without options (standard 2). The bar and the slash are separators, so neither can
      // occur within a text. A blank line between two questions would become a question of its
      // own, since only the ends of the block are trimmed.
      const [text, picture, options] = line.split('|').map((part) => part.trim())
      const question: Question = {
        id: 70_001 + questions.length,
        text: text!,
        standard: options ? 0 : 2,
        options: options
          ? options.split('/').map((name) => ({ id: ++lastOption, name: name.trim() }))
          : [],
        picture: picture!,
      }
      // Has to happen before the next line is read, because the next id is taken from the new
      // length.
      questions.push(question)
      return question
    })

/**
 * These three take the ids 70,001 to 70,003.
 */
const escape = section(`
  疏散通道、安全出口是否保持畅通 | exit | 疏散通道堆放杂物 / 安全出口上锁 / 通道宽度不足
  疏散指示标志、应急照明是否完好 | exit | 疏散指示标志损坏 / 应急照明灯不亮
  门窗是否便于逃生和灭火救援 | block | 外窗安装封闭式防盗网 / 广告牌遮挡外窗
`)
const fireFighting = section(`
  灭火器是否配置充足并在有效期内 | extinguisher | 灭火器压力不足 / 灭火器过期未检 / 灭火器数量不足
  室内消火栓是否完好有水 | hydrant | 消火栓无水压 / 水带、水枪缺失 / 消火栓箱被遮挡
  烟感、喷淋等设施是否正常工作 | hydrant | 烟感报警器损坏 / 喷淋头被遮挡
`)
/**
 * Part of the common fire questions, but also asked on its own for the kinds nzf and wf, which
 * skip the sections on escape and fire fighting.
 */
const electricity = section(`
  电气线路敷设是否规范 | switchboard | 私拉乱接电线 / 线路老化、绝缘层破损 / 电线未穿管保护
  配电箱是否安装漏电保护且周围无可燃物 | switchboard | 未安装漏电保护器 / 配电箱旁堆放可燃物
  大功率电器是否规范使用 | switchboard | 多个插线板串接使用 / 人离开后电器未断电
  电动自行车是否集中停放、规范充电 | stairwell | 楼道内停放电动自行车 / 飞线充电 / 电瓶带入室内充电
`)
/**
 * Asked for every jxmd, for nzf and wf, and for category 3 of zgf. All of them get the same three
 * questions with the same ids.
 */
const gas = section(`
  燃气使用场所是否安装报警器并保持通风 | gas | 未安装可燃气体报警器 / 报警器断电 / 用气场所通风不良
  液化气瓶存放、使用是否规范 | gas | 气瓶与灶台距离不足 / 使用超期未检气瓶 / 气瓶存放在地下室
  燃气连接软管是否完好 | gas | 燃气软管老化开裂 / 燃气软管超过2米 / 燃气软管穿墙
`)
/**
 * Asked for every jxmd, and also of any kind that has no list of its own.
 */
const management = section(`
  是否明确安全负责人并有日常检查记录 | shop | 无日常检查记录 / 未明确安全负责人
  从业人员是否会报警、会灭火、会逃生 | extinguisher | 从业人员不会使用灭火器
  营业场所内是否无人住宿 | shop | 店内设置床铺住人 / 经营与住宿未分隔
`)
const stairs = section(`
  楼梯间、楼道是否无杂物堆放 | stairwell | 楼道堆放杂物 / 楼梯间堆放可燃物
  消防车通道是否畅通 | block | 消防车通道被占用 / 未施划禁停标线
  防火门是否完好并处于关闭状态 | exit | 防火门闭门器损坏 / 防火门常开 / 防火门被拆除
  电梯是否在检验有效期内 | stairwell | 电梯超期未检 / 紧急呼叫装置失效
  电缆井、管道井是否封堵严密 | switchboard | 电缆井未封堵 / 管井内堆放杂物
`)
const facade = section(`
  外墙饰面、广告牌是否牢固 | block | 外墙瓷砖脱落 / 广告牌松动
  阳台、窗台是否无易坠落物品 | block | 窗台摆放花盆 / 空调外机支架锈蚀
  屋面、露台护栏是否完好 | block | 护栏高度不足 / 护栏锈蚀松动
  化粪池、窨井盖是否完好 | site | 井盖缺失 / 井盖破损
`)
/**
 * The last line has no options, so its question gets standard 2 and nothing to tick.
 */
const homes = section(`
  物业是否建立微型消防站并配备器材 | extinguisher | 未建微型消防站 / 器材配备不全
  消防控制室是否24小时双人值班 | hall | 值班人员不足 / 值班人员无证上岗
  孤寡老人、残疾人等重点人群是否已走访提醒 | stairwell
`)
const offices = section(`
  商铺与住宅部分的疏散楼梯是否分开设置 | exit | 疏散楼梯共用 / 防火分隔不到位
  装修材料是否符合防火要求 | hall | 使用易燃泡沫装修 / 吊顶内电线裸露
  地下空间用途是否符合规定 | hall | 地下室违规存放危险物品 / 擅自改变地下空间用途
`)

/**
 * Keyed by category. Entry 10 also serves every category without an entry, including the default
 * 0, so it cannot be removed. The entries are read from top to bottom as the object is built, so
 * moving one changes ids too.
 */
const shops: Record<number, Question[]> = {
  1: section(`
    货架之间的通道宽度是否符合要求 | shop | 货架占用疏散通道 / 通道宽度不足1米
    库房与营业区是否有效分隔 | shop | 库房与营业区未分隔 / 货物堆放过高
    烟花爆竹、酒精等是否按规定存放 | shop | 违规销售烟花爆竹 / 易燃品与明火距离不足
  `),
  2: section(`
    医用氧气瓶是否单独存放并固定 | gas | 氧气瓶未固定 / 氧气瓶与可燃物混放
    行动不便患者的疏散措施是否落实 | exit | 未制定疏散预案
    酒精等消毒用品是否限量存放 | shop | 酒精存放过量
  `),
  3: section(`
    排油烟管道是否定期清洗 | gas | 油烟管道积油过多 / 无清洗记录
    厨房与用餐区是否有效分隔 | gas | 厨房未作防火分隔
    醇基燃料是否按规定使用、存放 | gas | 违规使用醇基燃料 / 储罐放置在室内
    厨房是否配备灭火毯 | extinguisher | 未配备灭火毯
  `),
  4: section(`
    客房内是否张贴疏散示意图 | exit | 未张贴疏散示意图 / 示意图与实际不符
    客房是否配备逃生面具、手电筒 | extinguisher | 未配备逃生面具 / 逃生面具过期
    布草间是否无明火和大功率电器 | switchboard | 布草间使用电熨斗后未断电
  `),
  5: section(`
    包间门是否便于开启且未封闭外窗 | exit | 包间外窗被封堵 / 包间门向内开启
    隔音材料是否为不燃、难燃材料 | hall | 使用聚氨酯泡沫隔音
    营业期间是否有人巡查 | shop | 营业期间无巡查记录
  `),
  6: section(`
    上网区域是否全面禁烟 | shop | 上网区域有人吸烟 / 未张贴禁烟标识
    机柜、线缆是否整齐并通风散热 | switchboard | 机柜散热不良 / 线缆杂乱堆积
    上网人数是否在核定范围内 | shop | 超过核定人数
  `),
  7: section(`
    电热水器、消毒柜等是否接地 | switchboard | 设备未接地 / 潮湿处插座无防水盒
    桑拿、蒸汽设备是否有过热保护 | switchboard | 无过热保护装置
    毛巾、床单是否远离热源 | shop | 毛巾堆放在电暖器旁
  `),
  8: section(`
    机械设备的防护罩是否齐全 | hall | 传动部位无防护罩 / 急停开关失效
    粉尘、刨花是否及时清理 | hall | 车间积尘严重 / 刨花未及时清理
    油漆、胶水等是否单独存放 | hall | 油漆与木料混放 / 未设防爆电器
    动火作业是否经过审批 | hall | 动火作业无审批 / 动火现场无人监护
  `),
  9: section(`
    回收物品是否分类堆放并留出间距 | hall | 废纸、塑料混放 / 堆垛过高
    回收物品中是否不含压力容器、危险废物 | gas | 违规收购气瓶
    夜间是否断电并有人看守 | switchboard | 夜间未断电
  `),
  10: section(`
    经营用品是否远离火源、电源 | shop | 可燃物靠近插座
    人行通道是否无货物占用 | shop | 货物占道堆放
  `),
}

const flat = section(`
  房屋用途是否已向社区登记 | block | 房屋用途未登记 / 实际用途与登记不符
  承重结构是否保持原状 | block | 拆除承重墙 / 擅自加建夹层
  室内人数是否符合面积要求 | block | 人员过于密集
  邻居反映的问题是否已处理 | stairwell
`)
/**
 * Categories without an entry add nothing to the general questions. Entry 3 reuses the gas section
 * instead of reading its lines again, so those questions keep their earlier ids and occur only
 * once in the common list.
 */
const flats: Record<number, Question[]> = {
  1: section(`
    住宿与加工区域是否分隔 | exit | 作坊内住人 / 未设防火分隔
    加工用电线路是否规范 | switchboard | 大功率设备共用插线板
  `),
  2: section(`
    公共走道是否无货物 | stairwell | 走道堆放货物
    室内是否不存放易燃易爆物品 | gas | 存放酒精、油漆等易燃品
  `),
  3: gas,
  4: section(`
    床位之间的通道是否便于疏散 | exit | 床位过密
    房间是否未用易燃材料分隔 | block | 用木板分隔房间
    室内是否不给电动自行车充电 | stairwell | 室内给电瓶充电
  `),
  5: section(`
    客房是否安装独立式烟感报警器 | block | 未安装烟感报警器 / 报警器电池耗尽
    住客是否实名登记 | block | 未落实住客登记
  `),
}

const enterprise = section(`
  安全生产责任制是否建立并公示 | hall | 未建立责任制 / 责任制未公示
  主要负责人、安全员是否持证 | hall | 安全员未持证 / 安全员证书过期
  员工三级安全教育是否有记录 | hall | 新员工未培训 / 培训记录不全
  应急预案是否备案并定期演练 | hall | 预案未备案 / 一年内未演练
  特种作业人员是否持证上岗 | hall | 电工无证上岗 / 焊工证过期
  特种设备是否登记并在检验有效期内 | hall | 叉车超期未检 / 储气罐未登记
  有限空间是否设置警示标志并落实审批 | site | 有限空间未设警示标志 / 有限空间作业未审批
  劳动防护用品是否配发并正确佩戴 | hall | 未佩戴安全帽 / 未佩戴防尘口罩
  相关方、承包商是否签订安全协议 | hall | 未签订安全协议
`)
/**
 * There is no entry 5: such an enterprise gets just the 10 common fire questions and the 9 general
 * ones, while category 1 has 3 more, 22 in all.
 */
const enterprises: Record<number, Question[]> = {
  1: section(`
    机械设备的安全防护装置是否有效 | hall | 光栅失效 / 防护罩被拆除
    车间通道标线是否清晰、物料是否定置摆放 | hall | 物料占用通道
    除尘系统是否正常运行并清灰 | hall | 除尘管道积尘 / 未使用防爆电机
  `),
  2: section(`
    危险化学品储存是否符合“一书一签” | hall | 无安全技术说明书 / 标签缺失
    可燃、有毒气体报警装置是否正常 | gas | 报警装置故障 / 未定期校验
    防雷、防静电装置是否检测合格 | hall | 静电接地断开 / 检测报告过期
    禁忌物品是否分开存放 | hall | 禁忌物混存
  `),
  3: section(`
    施工资质、安全生产许可证是否有效 | site | 安全生产许可证过期 / 超资质范围施工
    在建项目带班检查是否落实 | site | 无带班检查记录
  `),
  4: section(`
    库内货物“五距”是否符合要求 | hall | 货垛距灯不足0.5米 / 堵塞消防设施
    装卸、叉车作业是否划定区域 | hall | 人车混行 / 叉车超速
  `),
  6: section(`
    涉氨制冷、蒸煮设备是否完好 | hall | 制冷管道渗漏 / 压力表未校验
    加工车间地面是否防滑、排水畅通 | hall | 地面积水湿滑
  `),
}

/**
 * Used alone, whatever the category. It has its own lines on electricity, hot work and gas
 * bottles, so the common fire questions are not added.
 */
const site = section(`
  施工现场出入口是否封闭管理 | site | 围挡缺失 / 出入口无人值守
  作业人员是否正确佩戴安全帽、安全带 | site | 未佩戴安全帽 / 高处作业未系安全带
  临边、洞口防护是否到位 | site | 临边无防护栏杆 / 洞口未覆盖
  脚手架搭设是否规范并验收 | site | 连墙件缺失 / 脚手板未满铺 / 未挂验收牌
  塔吊、施工电梯是否检测合格 | site | 检测报告过期 / 限位装置失效
  施工用电是否做到三级配电、两级保护 | switchboard | 一闸多机 / 电缆拖地
  动火作业是否审批并有人监护 | site | 无动火审批 / 未配备灭火器
  基坑支护、降水是否符合方案 | site | 坑边堆载过大 / 未进行变形监测
  宿舍、食堂用火用电是否规范 | switchboard | 宿舍使用大功率电器 / 板房非A级材料
  易燃材料、气瓶是否分类存放 | gas | 氧气、乙炔瓶间距不足 / 气瓶未防晒
  扬尘、泥浆是否得到控制 | site | 裸土未覆盖
  安全技术交底是否有记录 | site | 无交底记录
`)

/**
 * These 6 come first for every sssb, followed by the 4 of its category, which makes 10.
 */
const room = section(`
  机房门锁、门窗是否完好 | hall | 门锁损坏 / 未设挡鼠板
  机房内是否无杂物、无渗漏 | hall | 堆放杂物 / 墙面渗水
  照明、应急照明是否正常 | exit | 照明灯损坏
  灭火器是否在位有效 | extinguisher | 灭火器缺失 / 灭火器压力不足
  警示标志、操作规程是否上墙 | switchboard | 操作规程缺失
  巡检记录是否按时填写 | switchboard | 巡检记录不全
`)
/**
 * Entry 3 also stands in for categories without an entry.
 */
const rooms: Record<number, Question[]> = {
  1: section(`
    曳引机、限速器运行是否无异响 | hall | 曳引机异响 / 限速器超期未校
    机房温度是否在5℃至40℃之间 | hall | 机房温度过高 / 机房空调故障
    控制柜接线是否牢固无过热 | switchboard | 接线端子过热
    救援装置是否在位 | hall | 盘车手轮缺失
  `),
  2: section(`
    开关、母排温度是否正常 | switchboard | 母排过热
    指示灯、仪表显示是否正常 | switchboard | 电压表损坏 / 指示灯不亮
    电缆标识是否清晰 | switchboard | 标识脱落
    绝缘胶垫是否铺设完好 | switchboard | 绝缘胶垫破损
  `),
  3: section(`
    变压器运行声音、温度是否正常 | switchboard | 变压器温度过高 / 运行声音异常
    高低压柜门是否关闭上锁 | switchboard | 柜门未上锁
    绝缘手套、绝缘靴是否在检验期内 | switchboard | 绝缘用具超期
    电缆沟盖板是否完好、沟内无积水 | switchboard | 电缆沟积水 / 盖板缺失
  `),
  4: section(`
    机油、冷却液液位是否正常 | hall | 机油不足 / 冷却液不足
    启动电池电压是否正常 | hall | 电池电压不足
    油箱、油管是否无渗漏 | hall | 油管渗漏
    能否在规定时间内自动启动 | hall | 自动启动失败
  `),
  5: section(`
    储油间是否独立设置并使用防爆灯具 | hall | 未使用防爆灯具 / 储油量超标
    排烟管道是否完好通畅 | hall | 排烟管道破损
    进风、排风百叶是否无遮挡 | hall | 百叶被遮挡
    事故油坑、防火堤是否完好 | hall | 防火堤破损
  `),
  6: section(`
    火灾报警控制器是否无故障、无屏蔽 | hall | 存在未处理故障 / 擅自屏蔽探测器
    值班人员是否持证并双人在岗 | hall | 消防控制室单人值班 / 值班人员证件不符
    消防电话、应急广播是否正常 | hall | 消防电话无法接通
    联动控制是否处于自动状态 | hall | 联动处于手动状态
  `),
  7: section(`
    消防水泵控制柜是否处于自动状态 | hydrant | 控制柜处于手动状态
    消防水池、水箱水位是否正常 | hydrant | 水位过低 / 补水阀关闭
    阀门启闭状态是否正确并有标识 | hydrant | 阀门误关 / 阀门标识缺失
    稳压泵、压力表是否正常 | hydrant | 压力表损坏 / 稳压泵频繁启动
  `),
}

/**
 * The keys are values of the kind itself, and the choice of a list looks them up by name, so a new
 * key is enough to give its kind a list. Only slfh is read as asking for what is wrong; another
 * list worded that way needs the same flag where the check list is made.
 */
const outdoors = {
  // These ask for what is wrong: a forest without a fire needs no tick.
  slfh: section(`
    是否发现违规野外用火 | site | 焚烧秸秆、杂草 / 上坟烧纸 / 野炊烧烤
    是否有人携带火种进入林区 | site | 游客携带打火机 / 未设火种收缴箱
    林区边缘是否堆放可燃物 | site | 枯枝落叶未清理 / 堆放秸秆
    防火隔离带是否存在缺口 | site | 隔离带杂草过高 / 隔离带中断
    林区内输电线路是否存在树线矛盾 | site | 树枝触碰电线
    防火物资是否缺失或损坏 | extinguisher | 风力灭火机故障 / 灭火拖把不足
    防火警示标牌是否缺失 | site | 防火标牌倒伏 / 防火标牌字迹不清
    护林员是否脱岗 | site | 护林员未到岗
    取水点、蓄水池是否缺水 | hydrant | 蓄水池无水
    进山道路是否受阻 | site | 道路塌方 / 道路被堵
  `),
  fxfh: section(`
    低洼易涝点是否已落实值守 | site | 易涝点无人值守 / 易涝点未设警示标志
    雨水口、排水沟是否畅通 | site | 雨水口堵塞 / 排水沟淤积
    防汛沙袋、水泵等物资是否到位 | hall | 沙袋不足 / 水泵无法启动
    河道内是否无阻水障碍 | site | 河道倾倒垃圾 / 违规围堰
    堤防、护岸是否完好 | site | 护岸冲刷 / 堤身裂缝
    地下车库挡水板是否就位 | block | 未配备挡水板
    危险区域人员转移名单是否更新 | block | 转移名单未更新 / 转移名单电话有误
    避难场所是否可以随时启用 | hall | 避难场所被占用
    水位标尺、预警广播是否正常 | site | 标尺损坏 / 广播无声
    抗旱供水设施是否完好 | hydrant | 供水管道漏水
  `),
  dwfy: section(`
    养殖场所是否定期消毒 | hall | 无消毒记录
    动物是否按规定免疫并佩戴标识 | hall | 未佩戴耳标 / 免疫记录不全
    病死动物是否无害化处理 | hall | 随意丢弃病死动物
    外来车辆、人员是否登记消毒 | hall | 外来车辆未登记 / 消毒池无药液
    饲料、兽药来源是否合规 | hall | 使用过期兽药
    粪污处理设施是否正常运行 | hall | 粪污直排
    活禽交易市场是否落实休市清洗 | shop | 未落实休市
    动物健康状况是否正常 | hall | 出现不明原因死亡
    从业人员是否有防护措施 | hall | 未佩戴手套、口罩
    犬只是否免疫登记 | block | 犬只未免疫
  `),
  tl: section(`
    铁路防护栅栏是否完好 | site | 栅栏破损 / 栅栏被打开
    线路两侧是否无轻飘物、彩钢棚 | site | 防尘网未固定 / 彩钢瓦松动
    道口警示标志、护桩是否齐全 | site | 道口警示标志缺失
    涵洞限高架是否完好 | site | 限高架变形
    线路安全保护区内是否无违规施工 | site | 违规取土 / 未办理施工手续
    线路附近是否无违规放牧 | site | 牲畜进入保护区
    沿线树木是否不影响行车 | site | 树木倾斜
    沿线排水沟是否畅通 | site | 排水沟堵塞
    桥下空间是否无易燃物 | site | 桥下堆放易燃物
    沿线居民安全宣传是否到位 | block | 沿线安全宣传未开展
  `),
  dzzh: section(`
    坡面是否无新增裂缝、下错 | site | 坡面新增裂缝 / 坡脚鼓胀
    挡墙、排水沟是否完好 | site | 挡墙变形 / 排水沟堵塞
    监测桩、裂缝伸缩仪是否完好 | site | 监测桩移位
    受威胁房屋是否无新增裂缝 | block | 墙体新增裂缝
    泉水、井水是否无异常 | site | 泉水变浑
    警示牌、撤离路线标识是否清晰 | site | 警示牌缺失
    防灾明白卡、避险明白卡是否发放 | block | 防灾明白卡未发放
    监测人是否按时监测并记录 | site | 监测记录中断
    坡顶是否无加载、切坡行为 | site | 违规切坡 / 坡顶堆载
    受威胁群众是否知晓撤离信号 | block | 群众不知晓撤离信号
  `),
  ghzz: section(`
    是否建立工会组织并公示 | hall | 未公示工会信息
    劳动安全监督员是否到位 | hall | 未设监督员
    职工代表是否参与安全检查 | hall | 无参与记录
    高温、低温津贴是否落实 | hall | 津贴未发放
    女职工劳动保护是否落实 | hall | 保护措施不全
    职业健康体检是否开展 | hall | 未组织体检
    劳动争议调解渠道是否畅通 | hall | 无调解记录
    职工食堂、宿舍是否安全卫生 | hall | 宿舍私接电线
    隐患随手拍奖励是否落实 | hall | 未建立奖励制度
    安全生产月活动是否开展 | hall | 安全生产月活动未开展
  `),
}

const dwelling = section(`
  承重墙、柱是否无裂缝、倾斜 | block | 墙体开裂 / 柱体倾斜
  屋面、楼板是否无渗漏、下挠 | block | 屋面渗漏 / 楼板下挠
  地基是否无沉降 | block | 地基不均匀沉降
  危险房屋是否已停止使用并设置警示 | block | 危险房屋仍有人居住 / 危险房屋未设警示标志
  房屋是否保持原有层数和结构 | block | 擅自加层
  周边边坡、挡墙是否稳定 | site | 挡墙开裂
  房屋安全鉴定结论是否告知使用人 | block | 鉴定结论未告知使用人
`)

/**
 * The daily check of any station that is not of sort 2; the weekly and monthly sections below are
 * the same for both sorts.
 */
const forecourt = section(`
  加油机、油枪、软管是否无渗漏 | pumps | 油枪漏油 / 软管老化开裂 / 加油机静电接地松动
  灭火器、灭火毯、消防沙是否在位有效 | extinguisher | 灭火器压力不足 / 消防沙结块 / 灭火毯缺失
  卸油口是否上锁 | pumps | 卸油口未上锁
`)
const dispensers = section(`
  加气机、拉断阀、软管是否无泄漏 | pumps | 加气枪漏气 / 拉断阀失效 / 软管超期未检
  可燃气体报警器是否正常 | gas | 报警器断电 / 探头失灵
  灭火器是否在位有效 | extinguisher | 灭火器压力不足 / 灭火器被遮挡
`)
const weekly = section(`
  罐区是否无杂草、无可燃物 | pumps | 罐区杂草过高 / 罐区堆放纸箱
  配电间是否干燥整洁 | switchboard | 配电间堆放杂物 / 电缆沟积水
  视频监控、紧急切断装置是否有效 | hall | 紧急切断按钮失灵 / 监控画面缺失
`)
const monthly = section(`
  防雷、防静电装置是否完好 | pumps | 接地线断开 / 检测报告过期
  是否开展应急演练 | hall | 本月未开展演练 / 演练无记录
  员工持证、培训记录是否齐全 | hall | 新员工未培训 / 证书过期
`)

/** What a station of fuel (1) or gas (2) looks at on its own check of the day (1), week (2) or month (3). */
export const selfCheckItems = (station: number, sort: number) =>
  [station === 2 ? dispensers : forecourt, weekly, monthly][sort - 1] ?? []

/** The questions for an object, by its kind and the number of its category. */
export function checkListOf(kind: Kind, category = 0): CheckList {
  // With 1 a "yes" is the hazard, with 0 a "no" is. This has to agree with the wording of the
  // questions, or every answer would be read the wrong way round.
  return { whether: kind === 'slfh' ? 1 : 0, questions: questionsOf(kind, category) }
}

/**
 * Puts the sections together from the general to the particular, and the order here is the order
 * of the list. The first matching kind decides, so the lookup by name at the end sees only what
 * the lines above it left over.
 */
function questionsOf(kind: Kind, category: number): Question[] {
  // 3 + 3 + 4 = 10 questions, in a new array for each call.
  const fire = [...escape, ...fireFighting, ...electricity]
  if (kind === 'jzw') {
    // Category 1 gets the questions on homes, category 3 those on homes and offices, and any
    // other, also 0, those on offices alone. So 1 has 5 + 10 + 4 + 3 = 22 questions and 3 has 25.
    const lived = category === 1 || category === 3 ? homes : []
    const used = category === 1 ? [] : offices
    return [...stairs, ...fire, ...facade, ...lived, ...used]
  }
  if (kind === 'jxmd') return [...fire, ...management, ...gas, ...(shops[category] ?? shops[10]!)]
  if (kind === 'zgf') return [...fire, ...flat, ...(flats[category] ?? [])]
  if (kind === 'zdqy') return [...fire, ...enterprise, ...(enterprises[category] ?? [])]
  if (kind === 'zjgd' || kind === 'sgdw') return site
  if (kind === 'sssb') return [...room, ...(rooms[category] ?? rooms[3]!)]
  if (kind === 'nzf' || kind === 'wf') return [...dwelling, ...electricity, ...gas]
  // This kind is not a key of the outdoor lists, so without this line it would get the fire and
  // management questions.
  if (kind === 'fxd') return outdoors.fxfh
  // The outdoor lists ignore the category. A kind found nowhere still gets 10 + 3 = 13 questions,
  // never an empty list.
  return kind in outdoors ? outdoors[kind as keyof typeof outdoors] : [...fire, ...management]
}

/**
 * Searches all sections, so it also finds the questions of the stations' own checks. An unknown
 * id, or none, gives undefined.
 */
export const questionOf = (id: number | undefined) => questions.find((one) => one.id === id)
