/*
 * Keeps the state of the team battle and merges partial data from the server into it. For the
 * fields read here, a missing one leaves the known value as it is, so forgetting something takes
 * an explicit value or one of the clearing methods. Members, stage rewards and album entries sit
 * in maps by id, and the lookups return pointers into these containers, which a later update can
 * make invalid.
 */
#include "qel/gameplay/challenges/teamBattle/model/TeamBattle.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"

// A list of members or rewards is cleared only if the data bring a new one, so whoever is missing
// from the new list is gone, while data without the list change nothing.
void TeamBattle::synchronize(const Value& data) {
  if (data["rivals"]) _rivals = data["rivals"];
  const Value& team = data["teamInfo"];
  syncTeamOptions(team);
  if (team["stageRewards"]) _stageRewards.clear();
  mergeStageRewards(team["stageRewards"]);
  if (team["players"]) _players.clear();
  mergePlayers(team["players"]);
}

// `battle` is merged first, so where both parts bring a field, the value in `tBPTeamInfo` wins.
// Unlike in `synchronize`, members are added or updated here, and none is removed.
void TeamBattle::syncPlayerInfo(const Value& data) {
  syncBattle(data["battle"]);
  const Value& own = data["tBPTeamInfo"];
  syncBattle(own);
  syncTeamOptions(own);
  _passStages = own["passStages"].asInt32(_passStages);
  if (own["chooseFinishIndex"]) _chooseFinishIndex = own["chooseFinishIndex"];
  if (own["chooseFinishReward"]) _chooseFinishReward = static_cast<TBBoxState>(own["chooseFinishReward"].asInt32());
  mergePlayers(own["players"]);
}

void TeamBattle::syncTeamOptions(const Value& data) {
  if (data["captainId"]) _captainId = data["captainId"].asText();
  if (data["rivalId"]) _rivalId = data["rivalId"].asText();
  _quickEnter = data["quickEnter"].asInt32(_quickEnter);
  if (data["buffIds"]) _buffIds = data["buffIds"];
}

void TeamBattle::syncBattle(const Value& data) {
  if (data["teamId"]) _teamId = data["teamId"].asText();
  if (data["openEggStage"]) _openEggStage = data["openEggStage"];
  if (data["team"]) _team = data["team"];
  mergeStageRewards(data["stageRewards"]);
}

// An entry may bring just one of the two numbers. With {1, 2} known and only `passStatus` 2 sent,
// the old `rewardTimes` is read before the assignment, and the result is {2, 2}. A new stage
// starts from zeros.
void TeamBattle::mergeStageRewards(const Value& entries) {
  for (const auto& [stage, entry] : entries.entries()) {
    StageReward& reward = _stageRewards[stage];
    reward = {entry["passStatus"].asInt32(reward.passStatus), entry["rewardTimes"].asInt32(reward.rewardTimes)};
  }
}

// The member's id is the key of the entry, so it is written into a copy of the entry before the
// member reads it.
void TeamBattle::mergePlayers(const Value& entries) {
  for (const auto& [rid, entry] : entries.entries()) _players[rid].synchronize(Value(entry).set("rid", rid));
}

// The check matters because `_players[rid]` would otherwise create a member for an unknown id.
void TeamBattle::syncPlayerInfoByRid(const std::string& rid, const Value& data) {
  if (checkPlayerOnteam(rid)) _players[rid].synchronize(data);
}

void TeamBattle::clearTeamData() {
  _quickEnter = 0;
  _buffIds = Value::list();
  _captainId.clear();
  _players.clear();
}

// `_passStages` isn't touched here. A caller who wants the run to start again must set it through
// `syncPlayerInfo`.
void TeamBattle::clearPlayerInfo() {
  _stageRewards.clear();
  _teamBattleCount = 0;
}

// The pointer goes stale when the member is erased or `synchronize` brings a new list of members,
// so it shouldn't be kept across updates.
const TeamBattlePlayer* TeamBattle::getPlayerByRid(const std::string& rid) const {
  return checkPlayerOnteam(rid) ? &_players.at(rid) : nullptr;
}

const TeamBattlePlayer* TeamBattle::getPlayerByIndex(int slot) const {
  for (const auto& [rid, member] : _players)
    if (member.getIndex() == slot) return &member;
  return nullptr;
}

std::string TeamBattle::getHeroIdByRid(const std::string& rid) const {
  return checkPlayerOnteam(rid) ? _players.at(rid).getHeroId() : "";
}

std::optional<int> TeamBattle::checkHeroIndex(std::string_view heroId) const {
  for (const auto& [rid, member] : _players)
    if (member.getHeroId() == heroId) return member.getIndex();
  return std::nullopt;
}

// Slots count from 1. With 1 and 2 taken the result is 3. The loop stops at the last slot without
// testing it, which is why a full team gets that one.
int TeamBattle::checkIndex() const {
  int slot = 1;
  while (slot < TeamBattleRules::kSlots && getPlayerByIndex(slot)) ++slot;
  return slot;
}

const Value& TeamBattle::getRival() const { return ConfigReader::getRecordById("TeamBattleLibrary", _rivalId); }

// The list counts from 0, so the number of passed stages is also the index of the next one. With
// [1, 1.2, 1.5], one passed stage gives 1.2. After three there is no entry 3, and entry 2 gives
// 1.5.
double TeamBattle::getDifficulty() const {
  const Value& difficulties = getRival()["Difficulty"];
  return difficulties[_passStages].asNumber(difficulties[_passStages - 1].asNumber());
}

// With the prices [0, 0, 10, 20] the result is 2. They belong to the stage just passed, so at
// least one must have been passed.
int TeamBattle::getFreeRewardCount() const {
  return static_cast<int>(
      std::ranges::count_if(getRewardCost().items(), [](const Value& price) { return price.asInt() <= 0; }));
}

const TeamBattle::StageReward* TeamBattle::getStageRewardByStageIndex(const std::string& stage) const {
  return _stageRewards.contains(stage) ? &_stageRewards.at(stage) : nullptr;
}

// Players who offer no hero are left out. Matching by id keeps a player who turns up on two pages
// from being listed twice. Adding a record can move the others, so pointers from `getRecordByRid`
// don't outlast this call.
void TeamBattle::syncInviteList(const Value& list, TBInviteType type) {
  std::vector<TeamBattleRecord>& records = _inviteLists[indexOf(type)];
  for (const Value& entry : list.items()) {
    if (entry["assheroInfo"].empty()) continue;
    const auto known = std::ranges::find(records, entry["rid"].asText(), &TeamBattleRecord::getRid);
    (known == records.end() ? records.emplace_back() : *known).synchronize(entry, type == TBInviteType::kFriend);
  }
}

void TeamBattle::syncInviteListCount(const Value& data, TBInviteType type) {
  InviteCount& count = _inviteCounts[indexOf(type)];
  count = {data["totalCount"].asInt(count.total), data["onlineCount"].asInt(count.online)};
}

void TeamBattle::clearInviteList() {
  for (std::vector<TeamBattleRecord>& list : _inviteLists) list.clear();
}

const TeamBattleRecord* TeamBattle::getRecordByRid(TBInviteType type, std::string_view rid) const {
  const std::vector<TeamBattleRecord>& records = getInviteListByType(type);
  const auto found = std::ranges::find(records, rid, &TeamBattleRecord::getRid);
  return found == records.end() ? nullptr : &*found;
}

// The pages point into `_collectMap`, whose elements stay in place as it grows. Heroes who may not
// be shown get no entry, so their data are ignored later and they can't cause a red point.
void TeamBattle::initCollect(const HeroLookups& heroes) {
  for (const Value& config : ConfigReader::getConfigValue("TeamBattleCollectPage").items()) {
    CollectPage& page = _collectPageList.emplace_back(CollectPage{config});
    for (const auto& [id, entry] : ConfigReader::getDataTable("TeamBattleCollect").entries())
      if (entry["PageID"] == config["id"] && heroes.canShowHero(entry["HeroID"].text()))
        page.list.push_back(&_collectMap.emplace(id, entry).first->second);
  }
}

// Goes through the album rather than the data, so unknown ids create nothing, and entries that
// aren't mentioned keep their state.
void TeamBattle::syncCollect(const Value& entries) {
  for (auto& [id, entry] : _collectMap)
    if (entries.has(id)) entry.synchronize(entries[id]);
}

const TeamBattle::CollectPage* TeamBattle::getCollectPageBypageId(const Value& pageId) const {
  const auto found =
      std::ranges::find_if(_collectPageList, [&](const CollectPage& page) { return page.config["id"] == pageId; });
  return found == _collectPageList.end() ? nullptr : &*found;
}
