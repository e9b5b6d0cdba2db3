// Entries that the server carries out, except for one about the speech bubbles of the maps. The server's side is in
// server/console/.
#include "dev/console/DebugBox.h"
#include "engine/files/UserDefaults.h"
#include "foundation/Clock.h"
#include "foundation/TimeUtil.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/gameplay/contests/tournament/controller/ZyvFightSystem.h"
#include "vosk/Injector.h"

namespace {

using Element = DebugViewTemplate::Element;

// Leaves the name unset, so the element carries an explanation and no key under which a value
// could be found.
Element note(const char* title, const char* meaning) { return {.title = title, .meaning = meaning}; }
Element itemCount(int64_t count) { return {"count", "道具数量", "item count", count}; }
// Takes a Value, so that a caller can pass a configuration entry, a literal, or {} as SetItems
// does when it has no item to suggest. The count goes through itemCount, which keeps its key the
// same in the forms that use it.
std::vector<Element> itemForm(const Value& itemId, int64_t count) {
  return {{"itemId", "道具ID", "item id", itemId.asText()}, itemCount(count)};
}

// The rows are filled by position: the entry's name, its operation number, then the form. A form's
// element likewise has its key, the Chinese title, the English meaning and the preset value.
// Swapping two texts in an element still compiles, so the order needs care.
DebugGroup makeArenaGroup() {
  const Element nextTime = note("将调整至下一个时间", "adjusts to the next time point");
  return {
      "Arena",
      {{"SetArenaRank", 201, {{"rival", "输入对手排名", "enter the rival's rank", 1}}},
       {"OverArenaDay", 202, {nextTime}},
       {"RsetArena", 203, {nextTime}},
       {"OpenNewArena",
        204,
        {note("将自动调整至赛季推进的时间前5秒", "moves the time to 5 seconds before the season advances")}},
       {"SeeArenaRole",
        205,
        {{"rid", "需要查看某一个人的统计数据的接口", "the call that shows one person's statistics"}}},
       {"ResetSeason", 206, {note("重置竞技场赛季", "reset the arena season")}},
       {"ResetArenaRebort", 207, {note("重置竞技场当前赛季机器人", "reset the robots of the arena's current season")}},
       {"SetArenaSeason", 214, {{"seasonId", "赛季ID", "season id", "AS_1"}}},
       {"SequentialPowerRank",
        641,
        {{"levels", "顺序生成对应等级的机器人", "generate robots of these levels, in this order", "50,51,52"}}},
       {"OnekeyEmptyRank", 642, {{"code", "一键重置清空排行榜", "reset and empty the leaderboard in one go", "1"}}}}};
}

// The preset item of AddGoodsDV is read from the configuration while the group is built, so a
// later change of textItemID doesn't reach a group that already exists.
DebugGroup makeItemGroup() {
  return {"Items and bag",
          {{"AddGoodsDV", 102, itemForm(GameConfigs::get("textItemID"), 1)},
           {"ClearBag", 104},
           {"AddAllItems", 105, {itemCount(100)}},
           {"AddAllExhibitionItems", 130, {itemCount(100)}},
           {"AddGoodsCP", 130, {{"count", "添加所有道具数量", "count of all items to add", 100}}},
           {"SetItems", 135, itemForm({}, 1)},
           {"AddGoodsYJ", 255}}};
}

// Forgets which speech bubbles were shown on the maps, so that they appear again.
void clearRunBoxBubbles(DebugBox&, const Value&) { UserDefaults::erase("stage_runbox_save_data"); }

// The forms name a stage in different ways: map and point, mapId and pointId, or pointId alone.
// These are the keys under which the values are handed over, so they can't be unified here without
// changing the side that reads them. The last entry has no operation number but an onClick, and so
// does its work in this program, even without a player.
DebugGroup makeStageGroup() {
  return {"Stages and practice",
          {{"ChangeStage",
            172,
            {{"stageType", "1普通 2精英 3噩梦 4探险", "1 normal, 2 elite, 3 nightmare, 4 adventure", 1},
             {"map", "输入章节数", "enter the chapter number", 5},
             {"point", "输入关卡数", "enter the stage number", 1}}},
           {"AddStageRank",
            178,
            {{"uid", "机器人uid", "robot uid"},
             {"addCount", "机器人数量", "number of robots"},
             {"pointId", "关卡id", "stage id"},
             {"combat", "战斗力", "combat power"},
             {"fightTime", "战斗时间（毫秒）", "battle time in milliseconds"}}},
           {"resetChallengeStage", 181, {{"map", "章节", "chapter", 1}, {"point", "关卡", "stage", 1}}},
           {"oneKeyStagePracticePass",
            301,
            {{"mapId", "章节[从2开始】", "chapter, counted from 2", 1}, {"pointId", "关卡", "stage", 2}}},
           {"passKeyStagePracticeWithStar",
            302,
            {{"mapId", "章节", "chapter", 1},
             {"pointId", "关卡【已开启关卡】", "stage, one already opened", 1},
             {"star", "星数", "number of stars", 1}}},
           {"rsetStagePractice", 303},
           {"rsetPracticeRank", 304},
           {"ResetCheckPointEggs",
            422,
            {note("一键重置主线精英关卡彩蛋", "reset in one go the eggs of the main-line and elite stages")}},
           {.name = "ClearStageRunBoxBubble", .onClick = clearRunBoxBubbles, .needsPlayer = false}}};
}

// The preset time is the local time at which the group was built, in the form that the title asks
// for, so it falls behind the longer the group exists. The cast drops the fraction of a second,
// which the form has no place for.
DebugGroup makeTimeGroup() {
  return {"Server time, season and rank",
          {{"ChangeAllGBServerTime",
            451,
            {{"time", "yyyy-MM-dd HH:mm:ss", "the form of the value",
              TimeUtil::localDate("%Y-%m-%d %H:%M:%S", static_cast<int64_t>(Clock::wallSeconds()))},
             {"gsIds", "要修改game的serverId，如果多个用逗号分隔  必填",
              "serverId of the game server to change; several separated by commas; required", "1"}}},
           {"resetSeason", 452},
           {"resetAllTimes", 453},
           {"changeMyRank",
            454,
            {{"index", "格斗场序号", "number of the fighting arena", 0}, {"rank", "目标排名", "target rank", 0}}}}};
}

// The presets differ in type: the ids are texts, whereas the levels are numbers.
DebugGroup makeMailGroup() {
  return {"Mail",
          {{"AddConfigMail",
            106,
            {{"mailId", "邮件配表ID", "mail id in the configuration table", "Mail_Arena_ScoreReward"},
             {"rewardId", " 奖励ID", "reward id", "BoxTest_M06P03"}}},
           {"AddSystemMail", 107, {{"level", "等级", "level", 1}, {"vipLevel", "vip等级 ", "VIP level", 0}}}}};
}

// The last four rows send operation 102, just like AddGoodsDV in the item group, and differ in the
// preset item and count. Another item of this kind therefore needs a row here and no operation of
// its own. WearEquipment and StrengthenEquipment share one hero element, so a new preset hero
// applies to both.
DebugGroup makeEquipmentGroup() {
  const Element hero{"heroId", "heroId", "", "H001"};
  return {"Equipment",
          {{"AddAllEquipment", 242},
           {"WearEquipment", 243, {hero}},
           {"StrengthenEquipment", 244, {hero}},
           {"StrengthenAllEquipment", 245, {{"level", "level", "", "29"}}},
           {"AddOneEquipment", 246, {{"equipId", "equipId"}}},
           {"AddEquipExpItem", 102, itemForm("IM_SoulCrystal", 9999999)},
           {"AddEquipStarSSR", 102, itemForm("IM_EquipStoneSSR", 1)},
           {"AddEquipStarUR", 102, itemForm("IM_EquipStoneUR", 1)},
           {"AddEquipDrawItem", 102, itemForm("IM_EquipDraw", 1)}}};
}

// Two entries have this as their _callback beside an operation number, so that ZyvFightSystem in
// this program clears its old data as well. Unlike an onClick handler, it gets no data from the
// form.
void clearOldTournament(DebugBox& box) { box.getInjector()->getInstance<ZyvFightSystem>()->clearOldData(); }

// JumpToFinalBattle and AutoChallenge have the same operation number, 270, and differ in the form:
// the second one adds a mode, where "0" finishes the preliminaries and "1" the finals. Entries
// with a _callback name their fields, since they skip the form that comes third in the other rows.
DebugGroup makeTournamentGroup() {
  return {"Tournament",
          {{"FirstBye", 259},
           {.name = "InitZyvFight", ._opType = 261, ._callback = clearOldTournament},
           {"SetZyvFightToApplyEnd", 262},
           {"SetZyvFightToBattleBegin", 263},
           {"SetZyvFightToBattleSpeed", 264, {{"velocity", "Speed", "", "3"}}},
           {.name = "CheatZyvFight", ._opType = 267, ._callback = clearOldTournament},
           {"CheckBattleState", 268},
           {"JumpToFinalBattle", 270},
           {"AutoChallenge",
            270,
            {{"mode", "0完成初赛 / 1完成决赛", "0 finishes the preliminaries, 1 finishes the finals", "0"}}}}};
}

}  // namespace

// Builds all groups anew on each call, in the order of this list. The configuration and the clock
// are read during the call, by the item group and the time group, so the configuration has to be
// available by then. Groups with a single entry are written out here instead of having a function.
std::vector<DebugGroup> makeServerEntries() {
  return {makeItemGroup(),
          makeEquipmentGroup(),
          makeStageGroup(),
          makeTimeGroup(),
          makeArenaGroup(),
          makeTournamentGroup(),
          makeMailGroup(),
          {"Backgrounds", {{"OpenAllBackground", 142, {note("解锁所有场景", "unlock all scenes")}}}},
          {"Combo reward", {{"resetComboReward", 421}}}};
}
