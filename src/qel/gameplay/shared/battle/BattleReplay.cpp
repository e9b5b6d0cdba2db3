#include "qel/gameplay/shared/battle/BattleReplay.h"

#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "vosk/Injector.h"

bool BattleReplay::start(Injectable& mode, ReplayPlan plan, size_t course) {
  if (plan.courses[course]["records"].empty()) return false;
  make<BattleReplay>(mode, std::move(plan), course)->begin();
  return true;
}

void BattleReplay::begin() {
  Ref<BattleSceneData> scene = makeScene();
  scene->battleRecords = getCourse()["records"];
  scene->mainPlayerId = getMainPlayerId();
  scene->isAuto = true;
  scene->autoButton = {.locked = true, .tips = Strings::get("Battle_PlaysByItself")};
  scene->pauseButton = {.inVisible = true};
  if (_mode->getInjector()->getInstance<SystemKeeper>()->isUnlock("Hero_Soul"))
    scene->loadingList = {"Loading_HeroSoul"};
  _place.adjust(*scene);
  showScene(scene);
}

std::string BattleReplay::getOwnRid() const {
  return _mode ? _mode->getInjector()->getInstance<DevelopSystem>()->getPlayer()->getRid() : "";
}

std::string BattleReplay::getMainPlayerId() const {
  if (!_plan.mainPlayerId.empty()) return _plan.mainPlayerId;
  const Value& players = getCourse()["playersInfo"];
  return players[players["defender"].asText() == getOwnRid() ? "defender" : "challenger"].asText();
}

bool BattleReplay::hasWon() const {
  const Value& course = getCourse();
  if (course.has("winners")) return course["winners"][0].asText() == getMainPlayerId();
  const bool isChallenger = course["playersInfo"]["challenger"].asText() == getMainPlayerId();
  return course["result"].asInt() == (isChallenger ? kBattleSideAWin : kBattleSideALose);
}

bool BattleReplay::tookPart() const {
  const Value& players = getCourse()["playersInfo"];
  return players["challenger"].asText() == getOwnRid() || players["defender"].asText() == getOwnRid();
}

void BattleReplay::goOn() const {
  if (_mode && !start(*_mode, _plan, _course + 1)) goBack();
}

// Called when the battle has ended, and when the player skips or leaves it.
void BattleReplay::onLeavingBattle(BattleMainMediator& sender) {
  if (!_mode || std::exchange(_isOver, true)) return;
  sender.stopScheduler();
  if (_plan.onCourseEnd)
    _plan.onCourseEnd(*this);
  else
    goOn();
}
