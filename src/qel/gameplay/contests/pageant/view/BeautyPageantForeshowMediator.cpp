/*
 * Runs the screen that waits for the first vote. Setup wires the buttons and fills in the dates,
 * and once the screen has opened, a timer calls tick() every second. While the season is
 * foreshown, tick() just renews the countdown; afterwards it stops the timer, enters the contest
 * if one is running, and dismisses the screen. The season and its cross id are inherited, and the
 * season may be null, so the methods check it before use.
 */
#include "qel/gameplay/contests/pageant/view/BeautyPageantForeshowMediator.h"

#include <algorithm>
#include <utility>

#include "engine/nodes/Node.h"
#include "foundation/Format.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantRound.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantSeason.h"
#include "qel/gameplay/contests/pageant/view/parts/PageantLook.h"
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantRuleMediator.h"
#include "qel/utils/ShownDate.h"
#include "qel/utils/links/UrlEntryManage.h"

void BeautyPageantForeshowMediator::setupUIViewHierarchy(const Value& data) {
  using Self = BeautyPageantForeshowMediator;
  // Pairs each button with its handler, so a new button needs just a row here and a method.
  static constexpr std::pair<const char*, void (Self::*)()> kBtnHandlers[] = {
      {"main.panel_button.btn_reward", &Self::onClickReward},
      {"main.panel_button.btn_rule", &Self::onClickRule},
      {"main.panel_button.btn_shop", &Self::onClickShop},
      {"main.panel_button.btn_task", &Self::onClickTask}};
  // The base class's setup runs before anything here reads the inherited _season.
  BeautyPageantScreen::setupUIViewHierarchy(data);
  for (const auto& [path, handler] : kBtnHandlers) ui::onTap(*this, child(path), bind(handler));
  ui::onTap(*this, child("btn_back"), [this] { onClickBack(); });
  showRounds();
  // Widens a plate whose text has outgrown it, with 20 to spare, but never narrows it. A plate of
  // 200 becomes 250 for a text of 230 and stays 200 for a text of 150.
  for (const char* path : {"main.panel_top.panel_tips_top", "main.panel_content.panel_tips_btm"}) {
    Node* plate = child(path)->child("plate");
    plate->setContentSize(
        {std::max(plate->getWidth(), child(path)->child("txt")->getWidth() + 20), plate->getHeight()});
  }
  refreshView();
  showCountdown();
  PageantLook::slideIn(child("main.panel_top"), {0, 160});
  PageantLook::slideIn(child("main.panel_content"), {0, -40});
  PageantLook::slideIn(child("main.panel_button"), {0, -140});
}

void BeautyPageantForeshowMediator::didFinishLaunching(ViewTransitionType) {
  // The timer must be stored before the direct call to tick(), which may already unschedule it.
  // That call also spares a season that has moved on from waiting a second.
  _timer = getView()->schedule(whileAlive([this](float) { tick(); }), 1);
  tick();
}

void BeautyPageantForeshowMediator::showRounds() {
  if (!_season) return;
  int position = 0;
  for (const std::string& roundId : _season->getContestRoundIds()) {
    // The position advances even if the layout lacks the row, so later rounds still land in their
    // own rows.
    Node* row = getView()->child(StringFormat("main.panel_content.round_{}", ++position));
    if (!row) continue;
    const BeautyPageantRound* round = _season->getContestRound(roundId);
    // The range shown runs from the round's start to its sleep time, when the vote closes, and not
    // to its over time.
    const DateTime start = TimeUtil::localDate(round->getStartTime()), end = TimeUtil::localDate(round->getSleepTime());
    row->setText("txt_date", Strings::get("Flower101_NewUI02", {{"start", describeDay(round->getStartTime())},
                                                                {"end", describeDay(round->getSleepTime())},
                                                                {"startMonth", start.month},
                                                                {"startDay", start.day},
                                                                {"endMonth", end.month},
                                                                {"endDay", end.day}}));
    row->setText("txt_name", BeautyPageantSystem::getRoundRelateTaskName(roundId));
  }
}

void BeautyPageantForeshowMediator::refreshView() {
  if (!isSeasonValid()) return;
  // refreshView() may run many times, but the red point is created once and afterwards just asked
  // again.
  if (!_rewardDot) {
    _rewardDot = RedPoint::addTo(child("main.panel_button.btn_reward"),
                                 whileAlive([this] { return _season->canGetPreDailyReward(); }));
    _rewardDot->setScale(0.8f);
  }
  _rewardDot->refresh();
}

void BeautyPageantForeshowMediator::showCountdown() {
  if (!_season) return;
  // Clamped, as the clock may already have passed the vote when this runs. With 30 seconds left it
  // shows 00:00:30.
  const int64_t left = std::max<int64_t>(0, _season->getFirstVoteTime() - GameServerAgent::remoteTimestamp());
  setText("main.panel_top.txt_countdown", TimeUtil::formatTime("${HH}:${MM}:${SS}", left));
}

void BeautyPageantForeshowMediator::tick() {
  // A missing season counts as shut, which closes the screen without entering the contest.
  const auto state = _season ? _season->getCurrentState() : BeautyPageantSeasonState::kShut;
  if (state == BeautyPageantSeasonState::kForeshow) return showCountdown();
  // If the player has opened something over this screen, the contest waits until they come back.
  if (!getView()->isVisible() || getCurrentSceneMediator()->getPopupViewAtIndex(-1)) return;
  // Stops the timer first, so that the contest is entered once. In the states kShow and kShut the
  // screen just closes.
  getView()->unschedule(_timer);
  if (state == BeautyPageantSeasonState::kCompete) _system->enterContest();
  dismiss();
}

void BeautyPageantForeshowMediator::onClickReward() {
  if (!isSeasonValid()) return;
  // One button does two things: it claims the gift while that is possible, and otherwise opens a
  // popup that shows the gift and whether it was taken.
  if (_season->canGetPreDailyReward())
    return _system->requestPreDailyReward(whileAlive([this](const Value& data) {
      dispatch(ViewEvent(EVT_SHOW_POPUP, "getRewardView", {.maskOpacity = 200},
                         Value::map({{"rewards", data["loginReward"]}})));
    }));
  PageantLook::openPopup(*this, "BeautyPageantDailyRewardView",
                         Value::map({{"rewardId", BeautyPageantSystem::getSeasonPreRewardId(_crossId)},
                                     {"tips", Strings::get("Flower101_NewUI11")},
                                     {"hasGet", _season->getDailyReward() == BeautyPageantSeason::kDailyRewardTaken}}));
}

void BeautyPageantForeshowMediator::onClickRule() {
  // Without a season this passes false, the same as for a cross season.
  BeautyPageantRuleMediator::open(*this, _season && _season->isSingle());
}
void BeautyPageantForeshowMediator::onClickShop() { follow(BeautyPageantSystem::getSeasonPreShopUrl(_crossId)); }
void BeautyPageantForeshowMediator::onClickTask() { follow(BeautyPageantSystem::getSeasonPreTaskUrl(_crossId)); }

void BeautyPageantForeshowMediator::follow(const std::string& url) {
  // A season without a link leaves the button with no effect.
  if (isSeasonValid() && !url.empty()) openUrl(*this, url);
}
