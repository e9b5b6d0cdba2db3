/*
 * Asks the server which of the player's counters are due for a reset, and hands each one to the
 * system that keeps it. A push leads to the question after a random delay; a return to the game or
 * a reconnection does so only if a new game day has begun. The answer goes to `onResetData`, which
 * first lets the owners reset their data and then announces the ids together.
 */
#include "qel/gameplay/reset/controller/ResetSystem.h"

#include "foundation/ErrorTrap.h"
#include "foundation/Random.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/game/GameEvents.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/gameplay/develop/DevelopEvents.h"
#include "qel/gameplay/reset/ResetEvents.h"
#include "vosk/Injector.h"

namespace {

// Who keeps what; an id without a line is only announced. A feature adds its line.
struct ResetOwner {
  const char* resetId;
  // The name by which the injector finds the system, so this file needs no header of the owners.
  const char* system;
};
constexpr ResetOwner kOwners[] = {
    {"Activity_Reset", "ActivitySystem"},
    {"Arena_BuyChallengeTimes", "ArenaSystem"},
    {"Arena_ChallengeTimes", "ArenaSystem"},
    {"Arena_ChangeEnemyTimes", "ArenaSystem"},
    {"Arena_ScoreReward", "ArenaSystem"},
    {"ArenaWorship_Count", "ArenaSystem"},
    {"CheckIn_Reset", "MonthSignInSystem"},
    {"Club_Donation_Times", "ClubSystem"},
    {"ClubArena_ChallengeTimes", "ClubArenaSystem"},
    {"ClubBoss_Daily_Reset_New", "ClubBossSystem"},
    {"ClubBoss_Week_Reset_New", "ClubBossSystem"},
    {"ClubTrainTimes", "ClubSystem"},
    {"DailyTask_Activity", "TaskSystem"},
    {"DateBattle", "ChatSystem"},
    {"DrawCard_DiamondFree", "RecruitSystem"},
    {"DrawCard_DiamondFree0", "RecruitSystem"},
    {"DrawCard_DiamondOff", "RecruitSystem"},
    {"DrawCard_DiamondTimesReward", "RecruitSystem"},
    {"DrawCard_EquipFree", "RecruitSystem"},
    {"DrawCard_EquipOff", "RecruitSystem"},
    {"DrawCard_GoldFree", "RecruitSystem"},
    {"DrawCard_Signet_1_Count", "RecruitSystem"},
    {"DrawCard_Signet_2_Count", "RecruitSystem"},
    {"DrawEquip_DiamondFree0", "RecruitSystem"},
    {"EightDaysCheckIn_Reset", "ActivitySystem"},
    {"EliteStage_CostTimes", "StageSystem"},
    {"EliteStage_FreeTimes", "StageSystem"},
    {"Friend_Gift_MaxGetTimes", "FriendSystem"},
    {"Friend_Gift_MaxGiveTimes", "FriendSystem"},
    {"Hero_BirthdayGift", "DevelopSystem"},
    {"Kid_EnergyRecoverMax", "DevelopSystem"},
    {"MemberDailyReset", "RechargeAndVipSystem"},
    {"MonthCardReset", "RechargeAndVipSystem"},
    {"Myth_System", "MythSystem"},
    {"RedpackRain_Reset", "ActivitySystem"},
    {"RTPK_MatchRewardReset", "LadderMatchSystem"},
    {"Shop_Reset", "ShopSystem"},
    {"Signet_ConsumePrompt", "SignetSystem"},
    {"StageAdventureSchool_Reset", "StageSystem"},
    {"StageEquip_FreeTimes", "EquipStageSystem"},
    {"StageSp_Exp", "SpStageSystem"},
    {"StageSp_Food", "SpStageSystem"},
    {"StageSp_Gold", "SpStageSystem"},
    {"StageSp_TotalTimes", "SpStageSystem"},
    {"TopBattle_Reset", "PeakBattleSystem"},
    {"Tower_System", "TowerSystem"},
    {"Worship_Count", "RankSystem"},
    {"ZYV_Apply", "ZyvFightSystem"},
};

// Compares the characters, not the pointers, and takes the first match: "Shop_Reset" gives
// "ShopSystem". An id without a line gives an empty name, never null.
const char* findOwner(std::string_view resetId) {
  for (const ResetOwner& owner : kOwners)
    if (owner.resetId == resetId) return owner.system;
  return "";
}

}  // namespace

void ResetSystem::userInject() {
  // The start counts as a reset, so a return to the game within the same game day asks nothing.
  _lastResetTime = GameServerAgent::remoteTimestamp();
  mapEventListener(EVT_BECOME_ACTIVE, &ResetSystem::updateResetData);
  mapEventListener(EVT_RECONNECTION_SUCC, &ResetSystem::updateResetData);
}

void ResetSystem::onDispose() {
  // A delayed question may still be waiting, and it would call into this system after its
  // disposal.
  cancelDelayCall(_waiting);
  Facade::onDispose();
}

void ResetSystem::listenPush() { getService()->listenResetPush(bind(&ResetSystem::onResetPush)); }

void ResetSystem::onResetPush(int, const Value&) {
  // All players get the push at once; their questions are spread over some seconds.
  const auto delayMs = static_cast<double>(Random::shared().random(1000, 15000));
  // The wait is between 1 and 15 seconds. The handle is kept so that `onDispose` can cancel it.
  _waiting = delayCallByTime(delayMs, bind(&ResetSystem::requestResetData));
}

void ResetSystem::updateResetData() {
  // Both times are the server's, so a wrong clock on the device neither causes nor prevents a
  // question. A push doesn't pass through this check.
  if (!TimeUtil::isSameDay(GameServerAgent::remoteTimestamp(), _lastResetTime, kGameDay)) requestResetData();
}

void ResetSystem::requestResetData() { getService()->requestResetData(onSuccess(bind(&ResetSystem::onResetData))); }

void ResetSystem::onResetData(const Value& answer) {
  Value done = Value::map();
  for (const Value& id : answer["needResetIds"].items()) {
    const std::string resetId = id.asText();
    // Noted before the owner is looked up, so an id without an owner is announced, too.
    done.set(resetId, true);
    const Value& rule = ConfigReader::getDataByNameIdAndKey("Reset", resetId, "ResetSystem");
    // Each id has its own trap, so that an error in one owner doesn't keep the others from their
    // reset.
    trycall([&] {
      Ref<Object> owner = getInjector()->getInstance(findOwner(resetId));
      // The cast gives null for a missing object or one that isn't an `Actor`, and the id is then
      // passed over. "Worship_Count", for example, reaches `RankSystem` with the table's
      // `setValue` and the server's result for that id.
      if (auto* actor = dynamic_cast<Actor*>(owner.get()))
        actor->doReset(resetId, rule["setValue"], answer["resetResult"][resetId]);
    });
  }
  // Sent after the loop, so that listeners who read the systems find them already reset.
  for (EventType type : {EVT_RESET_DONE, EVT_REDPOINT_REFRESH, EVT_RESOURCEDOUBLE_REFRESH}) dispatch(Event(type, done));
  // Moves on only with an answer. If none comes, the old time stays, and the next return to the
  // game on a new day asks again.
  _lastResetTime = GameServerAgent::remoteTimestamp();
}
