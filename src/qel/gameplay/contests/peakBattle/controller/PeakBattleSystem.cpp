#include "qel/gameplay/contests/peakBattle/controller/PeakBattleSystem.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "engine/nodes/Image.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/peakBattle/PeakBattleEvents.h"
#include "qel/gameplay/contests/peakBattle/service/PeakBattleService.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/task/controller/TaskSystem.h"
#include "qel/rules/PeakBattleRules.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr const char *kNewSeasonKey = "Peak_Battle_New_Season", *kInitServerKey = "Peak_Battle_Init_Server";

int64_t getLoseTimes() { return ConfigReader::getConfigValue("TopBattle_Lose_Times").asInt(); }

}  // namespace

void PeakBattleSystem::initData(const Value& data) {
  _peakBattleModel = {};
  _peakBattleModel.syncData(data);
  _peakBattleModel.setLastTopBattleId(_peakBattleModel.getTopBattleId());
}

void PeakBattleSystem::syncLogin(std::string_view part, const Value& data) {
  if (part == "extra.topBattle") return _peakBattleModel.syncMainInfo(data);
  initData(data);
}

bool PeakBattleSystem::inBattleDay() { return PeakBattleRules::isBattleDay(GameServerAgent::remoteTimestamp()); }

bool PeakBattleSystem::inBattleTime() { return PeakBattleRules::isBattleTime(GameServerAgent::remoteTimestamp()); }

bool PeakBattleSystem::isUsedUp(std::string_view heroId) const {
  return _peakBattleModel.getUseNum(heroId) >= ConfigReader::getConfigValue("TopBattle_Hero_UsedTimes").asInt();
}

MatchProblem PeakBattleSystem::checkMatch() const {
  if (!inBattleDay()) return MatchProblem::kRestDay;
  if (!inBattleTime()) return MatchProblem::kClosed;
  if (_peakBattleModel.getMatchFailNum() >= getLoseTimes()) return MatchProblem::kMarksSpent;
  const bool allRest =
      std::ranges::all_of(_heroLookups->getOwnHeroIds(), [this](const std::string& id) { return isUsedUp(id); });
  return allRest ? MatchProblem::kNoHeroLeft : MatchProblem::kNone;
}

std::string PeakBattleSystem::describe(MatchProblem problem) {
  switch (problem) {
    case MatchProblem::kRestDay: return Strings::get("TopBattle_Monday");
    case MatchProblem::kClosed: return Strings::get("TopBattle_Closed");
    case MatchProblem::kMarksSpent: return Strings::find(PeakBattleRules::kMarksSpent);
    case MatchProblem::kNoHeroLeft: return Strings::get("TopBattle_NoHero");
    case MatchProblem::kNone: break;
  }
  return {};
}

int64_t PeakBattleSystem::getPrivilegeNum() const {
  int64_t count = 0;
  for (const Value& skillId : _peakBattleModel.getActivatePrivilege().items()) {
    const Value& effectId = ConfigReader::getRecordById("Skill", skillId.text())["SpecialEffect"][0];
    const Value& parameter = ConfigReader::getRecordById("SkillSpecialEffect", effectId.text())["Parameter"];
    if (parameter["system"] == "SpStage") count += parameter["times"].asInt(1);
  }
  return count;
}

std::string PeakBattleSystem::getOwnKey(std::string_view prefix) const {
  return std::string(prefix) + _developSystem->getPlayer()->getRid();
}

bool PeakBattleSystem::isNotedBeforeSeason(std::string_view prefix) const {
  return Value(UserDefaults::getText(getOwnKey(prefix))).asInt() < _peakBattleModel.getStartTime();
}

bool PeakBattleSystem::getPopupNewSeasonView() const { return isNotedBeforeSeason(kNewSeasonKey); }

void PeakBattleSystem::setPopupNewSeasonView() const {
  UserDefaults::setText(getOwnKey(kNewSeasonKey), std::to_string(_peakBattleModel.getStartTime()));
}

bool PeakBattleSystem::getInitServerView() const {
  const int64_t now = GameServerAgent::remoteTimestamp();
  return isNotedBeforeSeason(kInitServerKey) && _peakBattleModel.getStartTime() <= now &&
         now < _peakBattleModel.getEndTime();
}

void PeakBattleSystem::setInitServerView() const {
  UserDefaults::setText(getOwnKey(kInitServerKey), std::to_string(_peakBattleModel.getStartTime()));
}

void PeakBattleSystem::refreshWinIcon(Node* parent) const {
  for (int64_t number = 1; number <= getLoseTimes(); ++number) {
    const std::string name = "winIcon" + std::to_string(number);
    if (!parent->child(name)) {
      const Ref<Node> mark = parent->child("winIcon1")->clone();
      mark->setName(name);
      parent->addChild(mark);
    }
    const bool isSpent = number <= _peakBattleModel.getMatchFailNum();
    parent->child<Image>(name)->setPicture(isSpent ? "peakRank_img_cishu_1.png" : "peakRank_img_cishu_2.png");
  }
  GameStyle::autoArrangeWidgetsHorizontally(parent, 3);
  GameStyle::autoCenteredHorizontally(parent);
}

bool PeakBattleSystem::tryEnter(const Value&, const Callback<void(Value)>&) {
  if (_peakBattleModel.getIsMerged() == 1) {
    ui::toast(*this, "TopBattle_Tips1");
    return false;
  }
  qelAudio::play("Se_Click_Open_2");
  requestPeakBattleInfo(
      true, [this](const Value& data) { dispatch(ViewEvent(EVT_PUSH_VIEW, "PeakBattleMainView", {}, data)); });
  return true;
}

bool PeakBattleSystem::hasRedPoint() { return _taskSystem->getTaskListModel()->hasReward(TaskType::kPeakBattle); }

void PeakBattleSystem::describeEntry(std::string_view, EntryState& state) {
  if (!inBattleDay()) state.status = describe(MatchProblem::kRestDay);
}

void PeakBattleSystem::requestPeakBattleInfo(bool wait, Callback<void(const Value&)> callback) {
  _peakBattleService->requestGetMainInfo(Value::map(), wait, onSuccess([this, callback](const Value& data) {
                                           _peakBattleModel.syncMainInfo(data);
                                           callback(data);
                                         }));
}

void PeakBattleSystem::requestInitServer(Callback<void()> callFunc) {
  _peakBattleService->requestInitServer(Value::map(), false, onSuccess([callFunc] { callFunc(); }));
}

void PeakBattleSystem::requestGetRank(int rankType, int64_t startNum, int64_t endNum, Callback<void()> callFunc) {
  const Value params = Value::map({{"subId", ""}, {"rankType", rankType}, {"start", startNum}, {"end", endNum}});
  _peakBattleService->requestGetRank(params, true, whileAlive([this, callFunc](const Response& response) {
                                       if (!response.isSuccess()) return ui::toast(*this, "ClubBattle_Rank_WarningTip");
                                       _peakBattleModel.syncRank(response.data);
                                       callFunc();
                                     }));
}

void PeakBattleSystem::requestTeamUp(const Value& team, Callback<void(const Value&)> callFunc) {
  _peakBattleService->requestTeamUp(Value::map({{"team", team}}), true, onSuccess([this, callFunc](const Value& data) {
                                      callFunc(data);
                                      ui::toast(*this, "MYTH_HAVE_SAVE_TEAM");
                                    }));
}

void PeakBattleSystem::requestAutoTeamUp() {
  _peakBattleService->requestAutoTeamUp(
      Value::map(), true, onSuccess([this](const Value& data) {
        dispatch(Event(EAT_PEAK_BATTLE_AUTO_EMBATTLED_SUCCESS, data ? data : Value::map()));
      }));
}
