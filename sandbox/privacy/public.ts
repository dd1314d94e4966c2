import * as account from '../../src/api/account'
import * as achievement from '../../src/api/achievement'
import * as action from '../../src/api/action'
import { userLine } from '../../src/api/background'
import * as booking from '../../src/api/booking'
import * as circle from '../../src/api/circle'
import * as common from '../../src/api/common'
import * as community from '../../src/api/community'
import * as countCard from '../../src/api/countCard'
import * as notes from '../../src/api/driftNotes'
import type { EndpointInfo } from '../../src/api/endpoint'
import * as store from '../../src/api/energyStore'
import * as evaluation from '../../src/api/evaluation'
import * as food from '../../src/api/food'
import * as gym from '../../src/api/gym'
import * as live from '../../src/api/live'
import * as message from '../../src/api/message'
import * as mine from '../../src/api/mine'
import * as settings from '../../src/api/mineSettings'
import * as order from '../../src/api/order'
import * as pairLink from '../../src/api/pairLink'
import * as safety from '../../src/api/safety'
import * as sport from '../../src/api/sport'
import * as userBars from '../../src/api/userBars'
import * as wallet from '../../src/api/wallet'

/** The endpoints whose ids name no private record, by the reason. */
const reasons: Record<string, EndpointInfo[]> = {
  'coaches, their courses and gyms': [
    booking.coachDetail,
    booking.coachGetTime2,
    booking.coachImg,
    booking.comment,
    booking.courseDetail,
    booking.courseDetailSJKB,
    booking.courseDetailX,
    booking.getFare,
    booking.getcities,
    booking.lessonShowHide,
    booking.personalHome,
    booking.receiveOrderCourseList,
    gym.getGym,
    gym.getRoom,
    order.getRecommendCoachList,
    order.getRecommendCourseList,
    order.saveFieldOrders,
    order.saveOnlineOrders,
  ],
  'libraries, goods and texts that are there for everybody': [
    account.submitGoal,
    achievement.achievementDetail,
    achievement.achievementOwnList,
    action.collection,
    action.collectionCancel,
    action.getActionDetail,
    action.getActionInfo,
    action.isCollection,
    countCard.createOrder,
    food.foodNewInfo,
    food.foodRecipeSave,
    message.noticeDetails,
    mine.answerdetail,
    order.addFitnessInfo,
    order.updFitnessInfo,
    safety.getSecurityCenterDetail,
    settings.getVersion,
    settings.protocolDetail,
    sport.setMusicUse,
    sport.setMusicUseNum,
    store.getSettlementInfoApi,
    store.getStoreProductCanConversionApi,
    store.getStoreProductMes,
    userBars.getQuestionnaire,
    userBars.submitQuestionnaire,
    wallet.recharge,
  ],
  'a live class, which anybody may watch': [
    live.follow,
    live.getAdmin,
    live.getCourse,
    live.getPerson,
    live.giveGift,
    live.leaveUser,
    live.liveInfo,
    live.liveUser,
    live.makeLive,
    live.sendMsg,
  ],
  'a circle as a visitor meets it, and the asker’s own place in it': [
    circle.addDazi,
    circle.communityShare,
    circle.dazilikes,
    circle.diaryDazi,
    circle.joinDazi,
    circle.outDazi,
  ],
  'what a person shows to everybody': [
    community.personalInfo,
    notes.ownInfo,
    pairLink.profileOne,
    settings.userInfoData,
  ],
  'what is between the asker and the person named': [
    community.blockingDel,
    community.blockingSave,
    community.isfollowerSave,
    message.getNickname,
    mine.unbindingCoach,
    notes.connectUser,
    notes.delLookUser,
    pairLink.pairlinkLike,
    pairLink.pairlinkList,
    pairLink.pairSuperLike,
    pairLink.blockInclude,
    pairLink.blockUser,
    pairLink.unblockUser,
    settings.addCoach,
    settings.setNickname,
    sport.updateLine,
  ],
  'the id is itself the secret: a code, a receipt, a shared workout’s link': [
    account.phoneChange,
    account.token,
    sport.getShareData,
    wallet.applePay,
  ],
  'the ids that come along are not read': [notes.publishNotes],
  'group classes, of which nobody has one': [evaluation.getEvaluateGroup, evaluation.save],
  'reports of use, which are forgotten': [
    account.makePoint,
    common.activityClick,
    common.coachClick,
    common.coachHomeClick,
    common.diaryClick,
    common.dietClick,
    common.energyClick,
    common.guagualeClick,
    common.indexPageClick,
    common.lessonOrderClick,
    common.matchClick,
    common.mineClick,
    common.motionClick,
    common.taskClick,
    notes.ddEvent,
    settings.markingPoints,
    userLine,
  ],
}

export const publicEndpoints = Object.values(reasons).flat()
