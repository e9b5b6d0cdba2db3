// What the newcomer does without thinking: skipping stories, tapping what a guide lights, letting battles be fought,
// and closing what only tells something.
#include <algorithm>

#include "qel/base/server/GameServerAgent.h"
#include "tests/newcomer/Newcomer.h"

namespace {

constexpr double kMomentSeconds = 0.25, kBattleStepSeconds = 2, kGuideSeconds = 8;
constexpr int kMostMoments = 3000;

constexpr std::string_view kNotices[] = {
    "ArenaLoseResultView",    "ArenaWinResultView",
    "BuyGoldSuccView",        "EquipStageBattleWinView",
    "EquipmentUpSuccessView", "GetArtifactItemTipView",
    "NewStageLoseView",       "NewSystemView",
    "PlayerLevelupView",      "RecruitShowEquipmentView",
    "StageActivityWinView",   "StageWinView",
    "TowerWinView",           "TowerLoseView",
    "battleResultView",       "beforeAfterView",
    "getRewardView",          "potentialBreakSuccView",
    "recruitShowHeroView",    "strengthenUpSuccView",
};

}  // namespace

void Newcomer::settle() {
  passAMoment(kMomentSeconds);
  double idle = 0;
  for (int moments = 0;; ++moments) {
    if (react())
      idle = 0;
    else if (!expectsALight(idle += kMomentSeconds))
      break;
    if (moments == kMostMoments) giveUp("stories, guides, battles or requests never come to an end");
    passAMoment(kMomentSeconds);
  }
  if (const std::string gains = _diary.watch(player()); !gains.empty()) trace("gains" + gains);
  if (std::exchange(_wasLed, false)) throw LedAway();
}

// Returns true while the next step of a guide may still come, after the newcomer has tapped what the guide lights. If a
// popup stays open meanwhile, tries to close it, since the guide may wait for that.
bool Newcomer::expectsALight(double idleSeconds) {
  if (!_wasLed || !guides().isGuiding()) return false;
  if (hasPopup() && idleSeconds > kGuideSeconds / 2) tryAWayOut();
  return idleSeconds < kGuideSeconds;
}

// Deals with what the game shows. Returns false if the next move is the habit's.
bool Newcomer::react() {
  if (!findScene() || !scene().isAtRest() || GameServerAgent::getInstance()->hasOpenRequests()) return true;
  if (director().getStoryAgent().isRunning() && !director().getStoryAgent().isUnderPopup()) return readOn(), true;
  if (findLight()) {
    trace("taps the light on " + topView());
    _diary.watch(player());
    return _wasLed = tapLight();
  }
  if (std::ranges::count(kNotices, topView()) > 0 && topView() != _wantedNotice) return tryAWayOut(), true;
  if (hasPopup()) return false;
  // A lesson in practice isn't done without thinking: its habit plays it.
  if (isOn("practiceBattle") && find("btn_guide")) return false;
  if (auto* battle = dynamic_cast<BattleMainMediator*>(getScreen())) return fightOn(*battle), true;
  return isOn("loadingView") || guides().isLeading();
}

void Newcomer::readOn() {
  if (!touchAny(*scene().getView(), {"skipButton.btn_skip", "option.options.*"})) StageProbe::tapAt({300, 400});
}

void Newcomer::fightOn(BattleMainMediator& battle) {
  if (followLesson()) return;
  if (sees("btn_auto") && !battle.isAuto() && touchAny(*findTop(), {"btn_auto"})) return;
  if (touchAny(*findTop(), {"right.btn_skip"}) || battle.isAuto()) return Stage::step(kBattleStepSeconds);
  if (const std::string card = findCard(); !card.empty()) touchAny(*findTop(), {card});
}

// Tries to leave the view on top, in another way each time while it stays.
void Newcomer::tryAWayOut() {
  if (!findTop()) return;
  if (_leaving.get() != findTop()) _waysTried = 0;
  _leaving = findTop();
  trace("leaves " + topView());
  switch (_waysTried++ % 4) {
    case 0: Stage::key(kKeyBack, true); return Stage::key(kKeyBack, false);
    case 1:
      if (touchAny(*findTop(), {"btn_continue", "btn_skip", "btn_next", "btn_close", "back_btn", "btn_back"})) return;
      [[fallthrough]];
    case 2: return StageProbe::tapAt({40, 420});
    default: Stage::step(1);
  }
}
