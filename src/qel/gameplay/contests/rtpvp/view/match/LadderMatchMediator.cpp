/*
 * Runs the waiting screen of the ladder's search. A clock ticks once a second and sends
 * heartbeats, while events from the match system decide how the search ends. A found rival stops
 * the clock, starts the entrance animation and schedules the move into the battle room. A failure
 * either closes the screen or takes it back to searching. `_entering` doubles as the sign that a
 * room is about to be entered, so it must be empty whenever the search goes on.
 */
#include "qel/gameplay/contests/rtpvp/view/match/LadderMatchMediator.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/rtpvp/LadderEvents.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderMatchSystem.h"
#include "qel/gameplay/contests/rtpvp/view/LadderLook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr int kMatchHeartbeatSeconds = 5;

}  // namespace

void LadderMatchMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  const LadderMatchSystem::MapInfo map = LadderMatchSystem::getMapInfo();
  child<Image>("bg")->setPicture(map.path);
  setText("main.txt_place", Strings::get("RTPK_Place", {{"city", map.city}, {"name", map.name}, {"time", map.time}}));
  const int grade = _ladderMatchSystem->getLadderSeason()->getGrade().getGradeId();
  LadderLook::showPlayer(child("main.own"), LadderSeason::describe(*_developSystem->getPlayer(), grade));
  bindWidget<TwoLevelViceButton>(
      "main.btn_cancel", {.text = Strings::get("Common_Cancel"), .onClick = bind(&LadderMatchMediator::onClickBack)});
  mapEventListener(EVT_LADDER_MATCH_SUCC, &LadderMatchMediator::onFound);
  mapEventListener(EVT_LADDER_MATCH_FAIL, &LadderMatchMediator::onFailed);
  mapEventListener(EVT_LADDER_CANCELMATCH_SUCC, &LadderMatchMediator::onCancelled);
  startClock();
}

void LadderMatchMediator::startClock() {
  // A clock that still runs is stopped first, since two of them would count the seconds twice as
  // fast. `_seconds` isn't reset, so after a lost rival the display goes on from where it stopped.
  cancelDelayCall(_timer);
  _timer = LuaScheduler::getInstance()->schedule(whileAlive([this](ScheduledTask*, double) { tick(); }), 1, true);
}

void LadderMatchMediator::adjustLayout(const LayoutFrame& frame) {
  QelAreaViewMediator::adjustLayout(frame);
  coverWindow(child("shade"));
}

void LadderMatchMediator::enterWithData(const Value& match) {
  QelAreaViewMediator::enterWithData(match);
  if (match["battleRoom"]) enterMatch(match, 0);
}

void LadderMatchMediator::onDispose() {
  cancelDelayCall(_timer);
  cancelDelayCall(_entering);
  QelAreaViewMediator::onDispose();
}

void LadderMatchMediator::tick() {
  setText("main.search.txt_seconds", TimeUtil::formatTime("${MM}:${SS}", _seconds));
  // Checked before the increment, so the heartbeat goes out while the display shows 00:05, 00:10
  // and so on. The first test is needed because 0 % 5 is 0 too.
  if (_seconds > 0 && _seconds % kMatchHeartbeatSeconds == 0) _ladderMatchSystem->refreshMatchingHeartbeat();
  ++_seconds;
}

void LadderMatchMediator::showSearch(bool isSearching) {
  setText("main.txt_title", Strings::get(isSearching ? "RTPK_Searching" : "RTPK_Found"));
  for (const char* name : {"main.search", "main.btn_cancel"}) child(name)->setVisible(isSearching);
}

void LadderMatchMediator::enterMatch(const Value& match, double delayMs) {
  cancelDelayCall(_timer);
  qelAudio::play("Se_Click_Fast_Vs");
  showSearch(false);
  Node *rival = child("main.rival"), *versus = child("main.versus");
  LadderLook::showPlayer(rival, _ladderMatchSystem->getLadderSeason()->getRivalInfo());
  const Vec2 place = rival->getPosition();
  // `place` was read before this shift, so the rival starts 500 to the right and slides back to
  // exactly where the layout has it.
  rival->setPosition(place + Vec2{500, 0});
  rival->runAction(act::sequence({act::show(), act::easeBackOut(act::moveTo(0.35f, place))}));
  versus->setScale(3);
  versus->runAction(act::sequence({act::delay(0.2f), act::show(), act::easeBackOut(act::scaleTo(0.25f, 1))}));
  _entering = delayCallByTime(delayMs,
                              whileAlive([this, room = match["battleRoom"]] { _ladderMatchSystem->enterRtPvp(room); }));
}

void LadderMatchMediator::onFailed(const Event& event) {
  if (!event.getData()["waitsOn"].isOn()) {
    ui::toast(*this, "RTPK_MatchFailed");
    return dismiss();
  }
  ui::toast(*this, "RTPK_RivalMissing");
  // The member is emptied as well as the task cancelled: onClickBack() ignores clicks as long as
  // `_entering` is set, and the search that resumes here must be cancellable.
  cancelDelayCall(std::exchange(_entering, nullptr));
  for (const char* name : {"main.rival", "main.versus"}) child(name)->setVisible(false);
  showSearch(true);
  startClock();
}

void LadderMatchMediator::onClickBack() {
  // This only sends the request. The screen stays until the cancel event arrives and onCancelled()
  // dismisses it.
  if (!_entering) _ladderMatchSystem->requestCancelMatch();
}
