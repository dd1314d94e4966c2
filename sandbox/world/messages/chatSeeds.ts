import { demoUser } from '../account/accounts'
import type { Draft } from './chat'
import * as cards from './chatCards'
import { coaches, priceOf } from '../booking/coaches'
import { courseNamed, coverOf } from '../booking/courses'
import { circleTalk, earlierCircles } from '../community/seeds/circles'
import { earlierTalk } from '../notes/seeds/pairs'
import { kindOf } from '../orders/stages'
import { timeText } from '../state'

/** What the demo user and three coaches wrote to each other in the last months. All of it is read. */

const user = demoUser.id
const [lin, shen, zhou] = coaches

export interface Earlier {
  sender: string
  message: Draft
  sentTime: number
}

/**
 * A line a message: how many days ago, when, who (< the coach, > the user) and the text. The days
 * are those of her orders with these coaches.
 */
const withLin = `
61 21:14 < 您好，我是林知远教练，您预约的上门增肌力量我已经接单啦
61 21:16 > 教练好！我之前没怎么练过，需要准备什么吗
61 21:17 < 穿舒服的运动服就行，哑铃和弹力带我带过去
61 21:17 < 家里留出两米见方的空地就够了
61 21:20 > 好的，客厅茶几挪开应该可以
61 21:21 < 上课前一个半小时别吃太饱，可以吃根香蕉
60 18:22 < 我到小区门口了，怎么走方便？
60 18:23 > 进门右转第二栋，我跟门卫说一声
60 18:24 < 好的，看到了
60 20:10 > 今天练得太爽了，就是腿有点抖
60 20:14 < 正常反应，第一次深蹲动作已经很标准了
60 20:15 < 今晚泡泡脚，明天会酸，多喝水
59 08:31 > 早上下楼梯扶着墙走的……
59 08:40 < 哈哈，说明练到位了。今天散散步，别坐一整天
28 09:20 > 这两天出差，住的酒店有个小健身房，我能练点什么
28 09:32 < 跑步机坡度4，快走30分钟，再做三组平板支撑
28 09:33 < 平板每组40秒，腰不要塌
28 22:47 > 打卡！第三组只撑了35秒
28 22:50 < 很棒了，早点休息
11 17:40 > 最近裤腰松了一点
11 17:52 < 节奏正好，不用追求更快，腰围也记得量一下
7 21:20 > 教练，明天晚上可以吗？
7 21:26 < 七点可以，给您留好了
7 21:28 > 好，我现在去下单
6 21:02 < 今天心率控制得比上次好很多
6 21:05 > 感觉没那么喘了！
6 21:06 < 坚持四周，体能会有一个明显的台阶
5 11:08 < 下周我周二周四晚上有空，您看哪天方便
5 11:30 > 周四吧，周二要加班
5 11:31 < 好的，周四见`

const withShen = `
72 14:20 > 沈教练，您的瑜伽课零基础能上吗
72 14:36 < 可以的，我会从呼吸和基础体式开始带您
72 14:37 < 您平时久坐多吗？肩颈有没有不舒服
72 14:41 > 每天对着电脑八九个小时，脖子很僵
72 14:45 < 那先约一节线上课试试，从肩颈放松练起
9 20:30 < 今天的下犬式稳多了，睡前记得再拉伸五分钟
9 20:34 > 好的，谢谢教练！`

const withZhou = `
33 19:55 > 教练您好，明晚还有时间吗`

const day = 24 * 3_600_000

function at(daysAgo: number, time: string) {
  const [hours, minutes] = time.split(':').map(Number)
  return new Date(Date.now() - daysAgo * day).setHours(hours, minutes, 0, 0)
}

type Content = Parameters<typeof cards.addressed>[0]

const fromCoach = (coach: string, content: Content, sentTime: number): Earlier => ({
  sender: coach,
  message: cards.addressed(content, coach, user),
  sentTime,
})

const fromUser = (coach: string, content: Content, sentTime: number): Earlier => ({
  sender: user,
  message: cards.addressed(content, user, coach),
  sentTime,
})

const dialogue = (coach: string, lines: string) =>
  lines
    .trim()
    .split('\n')
    .map((line) => {
      const [, days, time, arrow, text] = /^(\d+) (\S+) ([<>]) (.*)$/.exec(line)!
      const write = arrow === '<' ? fromCoach : fromUser
      return write(coach, cards.text(text), at(Number(days), time))
    })

/** In the group of the user's circle. */
function inCircle() {
  const [circle] = earlierCircles()
  return circleTalk().map(({ sender, text, at }): Earlier => ({
    sender,
    message: cards.addressed(cards.text(text), sender, circle.id, true),
    sentTime: at,
  }))
}

export function earlierMessages(): Earlier[] {
  const course = courseNamed('拳击燃脂')
  const missed = cards.orderAgain({
    cover: coverOf(course),
    serviceName: course.name,
    duration: course.minutes,
    price: priceOf(course, zhou),
    courseId: course.id,
    coachId: zhou.id,
    type: kindOf[course.way],
  })
  return [
    ...dialogue(lin.id, withLin),
    fromCoach(lin.id, cards.weeklyReport(timeText(at(11, '0:00')).slice(0, 10)), at(4, '20:00')),
    ...dialogue(shen.id, withShen),
    ...dialogue(zhou.id, withZhou),
    fromCoach(zhou.id, missed, at(33, '20:02')),
    ...inCircle(),
    ...earlierTalk(),
  ].sort((a, b) => a.sentTime - b.sentTime)
}
