#include "qel/gameplay/social/rank/controller/RankSystem.h"

#include "engine/files/UserDefaults.h"
#include "engine/nodes/Actions.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/shared/boards/RankListWidget.h"
#include "qel/gameplay/social/rank/RankEvents.h"
#include "qel/gameplay/social/rank/service/RankService.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr int kWorshipsADay = 1;

// Lets the rows from `startIndex` on come in from the side, one after the other. Returns how many seconds the motion
// takes. It moves the parts of the cells, since the table places the cells themselves.
float slideCellsIn(LuaTableView* table, int startIndex, float distance, float seconds) {
  constexpr float kPause = 0.05f;
  float wait = 0;
  for (int index = std::max(startIndex, table->getFirstIndex()); Node* cell = table->cellAtIndex(index); ++index) {
    for (const Ref<Node>& part : cell->getChildren()) {
      if (part->getNumberOfRunningActions() > 0) continue;
      part->setPosition(part->getPosition() + Vec2{distance, 0});
      part->runAction(act::sequence({act::delay(wait), act::easeSineOut(act::moveBy(seconds, {-distance, 0}))}));
    }
    wait += kPause;
  }
  return wait + seconds;
}

}  // namespace

void RankSystem::userInject() {
  UrlEntryManage::setTryEnter("RankMainView",
                              whileAlive([this](URLContext&, const Value& data, const auto&) { tryEnter(data); }));
}

// ---- Pages

void RankSystem::requestRankData(int rankType, int64_t first, int64_t last, Callback<void()> callback) {
  requestSubRankData(rankType, {}, first, last, std::move(callback));
}

void RankSystem::requestSubRankData(int rankType, std::string_view subId, int64_t first, int64_t last,
                                    Callback<void()> callback) {
  requestPage(rankType, subId, first, last, [callback](const Value&) { callback(); });
}

void RankSystem::requestPage(int rankType, std::string_view subId, int64_t first, int64_t last,
                             Callback<void(const Value&)> onPage, Callback<void()> onFailure) {
  const Value params = Value::map({{"rankType", rankType}, {"subId", subId}, {"start", first}, {"end", last}});
  _service->requestRankData(params, whileAlive([=, this](const Response& response) {
                              if (!response.isSuccess()) return onFailure();
                              const Value& page = response.data;
                              RankList* list = _model.getRankListByTypeAndSubId(rankType, params["subId"].text());
                              list->synchronize(page);
                              const BaseRankRecord* head = list->getRecordByRank(1);
                              if (first == 1 && params["subId"].text().empty())
                                _headPlayerRids[rankType] = head ? head->getRid() : "";
                              syncReachedGoals(page["reachedGoals"]);
                              onPage(page);
                            }));
}

RankBoard RankSystem::makeBoard(int rankType, std::vector<std::string> columns, std::string subId) {
  auto request = [=, this](int64_t first, int64_t last, RankBoard::Deliver deliver) {
    requestPage(rankType, subId, first, last,
                [deliver](const Value& page) { deliver(RankPage::fromServer(page["lb"], page["pr"])); });
  };
  return {.columns = std::move(columns), .requestPage = whileAlive(request)};
}

// ---- The screens

bool RankSystem::tryEnter(const Value& data, const Callback<void(Value)>&) {
  const int tab = data["tabType"].asInt32(kTabRankIndex::kCombat);
  int rankType =
      tab >= 1 && tab <= std::ssize(kTabRankType) ? kTabRankType[static_cast<size_t>(tab - 1)] : RankType::kCombat;
  if (!_headPlayerRids.contains(rankType)) rankType = RankType::kCombat;
  const auto unlock = _systemKeeper->isUnlock("Rank_Main");
  if (const std::string tip = unlock ? getLockTip(rankType) : unlock.tip; !tip.empty()) {
    dispatch(ShowTipEvent(tip));
    return false;
  }
  openWithFirstPage(rankType, "RankMainView", Value::map({{"rankType", rankType}}));
  return true;
}

void RankSystem::tryEnterSchoolRank() { openWithFirstPage(RankType::kAdventureStars, "SchoolRankView", {}); }

void RankSystem::openWithFirstPage(int rankType, std::string_view viewName, const Value& data) {
  requestRankData(rankType, 1, _model.getRankListByType(rankType)->getRequestRankCountPerTime(),
                  [=, this] { dispatch(ViewEvent(EVT_PUSH_VIEW, viewName, {}, data)); });
}

std::vector<int> RankSystem::getTabs() const {
  std::vector<int> tabs;
  for (const int rankType : kTabRankType)
    if (rankType == RankType::kCombat || _headPlayerRids.contains(rankType)) tabs.push_back(rankType);
  return tabs;
}

std::string RankSystem::getLockTip(int rankType) const {
  const RankConfig* config = _model.findConfig(rankType);
  if (!config || config->unlockId.empty()) return {};
  const auto unlock = _systemKeeper->isUnlock(config->unlockId);
  return unlock ? "" : unlock.tip;
}

bool RankSystem::hasRedPoint() {
  return std::ranges::any_of(kTabSchoolRankType, [this](int type) { return hasSchoolRankRedPointByType(type); }) ||
         std::ranges::any_of(kTabRankType, [this](int type) { return hasRedPointByRankType(type); });
}

// ---- Worship

bool RankSystem::hasRedPointByRankType(int rankType) {
  const auto head = _headPlayerRids.find(rankType);
  return RankType::isWorshipped(rankType) && head != _headPlayerRids.end() && !head->second.empty() &&
         head->second != _developSystem->getPlayer()->getRid() &&
         _model.getRankListByType(rankType)->getLeaveWorshipNum() > 0 && getLockTip(rankType).empty();
}

void RankSystem::requestWorship(int rankType, Callback<void(const Value&)> callback) {
  _service->requestWorship(Value::map({{"rankType", rankType}}), onSuccess([=, this](const Value& data) {
                             _model.getRankListByType(rankType)->setReceivedWorshipNum(data["worshipped"].asInt());
                             callback(data["rewards"]);
                           }));
}

void RankSystem::synchronizeWorshipNum(const Value& playerWorship) {
  for (const auto& [rankType, used] : playerWorship.entries())
    _model.getRankListByType(Value(rankType).asInt32())->setLeaveWorshipNum(kWorshipsADay - used.asInt32());
}

void RankSystem::synchronizeHeadPlayerRid(const Value& rankWorships) {
  for (const auto& [rankType, rid] : rankWorships.entries()) _headPlayerRids[Value(rankType).asInt32()] = rid.asText();
}

void RankSystem::syncDiff(std::string_view part, const Value& data) {
  if (part == "player.playerWorship") synchronizeWorshipNum(data);
  if (part == "extra.rankWorships") synchronizeHeadPlayerRid(data);
  if (part == "extra.reachedRankGoals") syncReachedGoals(data);
  if (part == "player.rankRewards")
    for (const auto& [id, time] : data.entries()) _takenGoals.insert(id);
}

// ---- The school ranking's goals

void RankSystem::syncReachedGoals(const Value& ids) {
  for (const Value& id : ids.items()) _reachedGoals.insert(id.asText());
}

void RankSystem::requestRankRewardInfos(int rankType, Callback<void()> callback) {
  _service->requestRankRewardInfos(Value::map({{"rankType", rankType}}), onSuccess([=, this](const Value& data) {
                                     std::vector<SchoolRankRewardRecord>& goals = _goals[rankType];
                                     goals.clear();
                                     for (const Value& goal : data["goals"].items()) {
                                       const Value& config =
                                           ConfigReader::getRecordById("SchoolRankReward", goal["id"].asText());
                                       if (!config) continue;
                                       goals.emplace_back(config).sync(goal);
                                       if (goals.back().getStatus() != kRankRewardReceiveStatus::none)
                                         _reachedGoals.insert(goals.back().getId());
                                     }
                                     callback();
                                   }));
}

void RankSystem::requestRankReward(int rankType, const std::string& goalId) {
  _service->requestRankReward(Value::map({{"id", goalId}}), onSuccess([=, this](const Value& data) {
                                for (SchoolRankRewardRecord& goal : _goals[rankType])
                                  if (goal.getId() == goalId)
                                    goal.sync(Value::map({{"status", kRankRewardReceiveStatus::received}}));
                                dispatch(Event(EVT_RANK_SCHOOL_REWARD_SUC, data));
                                dispatch(Event(EVT_REDPOINT_REFRESH));
                              }));
}

bool RankSystem::hasSchoolRankRedPointByType(int rankType) const {
  return std::ranges::any_of(_reachedGoals, [&](const std::string& id) {
    return !_takenGoals.contains(id) && ConfigReader::getRecordById("SchoolRankReward", id)["RankType"] == rankType;
  });
}

bool RankSystem::hasSchoolRankRedPoint() const {
  const int64_t seenAt = Value(UserDefaults::getText(kSchoolRankSeenKey)).asInt();
  return !TimeUtil::isSameDay(seenAt, GameServerAgent::remoteTimestamp(), kGameDay) ||
         std::ranges::any_of(kTabSchoolRankType, [this](int type) { return hasSchoolRankRedPointByType(type); });
}

std::string RankSystem::getCurTimeStampStr() const { return std::to_string(GameServerAgent::remoteTimestamp()); }

// ---- Motion

void RankSystem::runRankCellEnterAnim(LuaTableView* table, float distance, float seconds, Callback<void()> onEnd) {
  table->runAction(act::sequence({act::delay(slideCellsIn(table, 0, distance, seconds)), act::call(std::move(onEnd))}));
}

void RankSystem::runCellActionX(LuaTableView* table, int startIndex) {
  slideCellsIn(table, startIndex, table->getWidth(), 0.2f);
}
