/*
 * Lets the player place their picked heroes on the field against a countdown, then sends the team
 * and opens the battle. The team is made first, since the strip of benched heroes, the field and
 * the drag between them all work on it. Both the battle button and the end of the countdown lead
 * to enterBattle(), which sets _isReady; from then on, touches and buttons no longer change the
 * team. The battle comes as an event through the base class, or already waits in the controller
 * when the screen has opened.
 */
#include "qel/gameplay/contests/rtpvp/view/match/LadderEmbattleMediator.h"

#include <algorithm>
#include <cmath>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/game/GameEvents.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/server/WaitingHandler.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/interactor/RTPVPController.h"
#include "qel/battle/interactor/RTPVPEvents.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/gameplay/contests/rtpvp/LadderEvents.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderController.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderMatchSystem.h"
#include "qel/gameplay/contests/rtpvp/view/LadderLook.h"
#include "qel/gameplay/heroes/team/view/EmbattleDrag.h"
#include "qel/gameplay/heroes/team/view/TeamHeroListWidget.h"
#include "qel/utils/qelAudio.h"

namespace {

// Counted in ticks of one second from the end of the countdown. If no result has come by then, the
// connection alert is shown.
constexpr int kLongestWaitTicks = 15;
constexpr double kResultDelayMs = 500;
constexpr size_t kFewestHeroesForArrows = 6;
// At 128 points for each hero, one press of an arrow moves the strip by nearly five heroes.
constexpr float kArrowScroll = 600, kArrowSeconds = 0.25f;
// Together with the width of a cell of `TeamHeroListWidget`, this gives each hero 128 points.
constexpr float kStripGap = 32;

}  // namespace

void LadderEmbattleMediator::onRegister() {
  RTPVPMediator::onRegister();
  child<Image>("bg")->setPicture(LadderMatchSystem::getMapInfo().path);
  bindWidget<TwoLevelMainButton>(
      "bottom.button.button_battle",
      {.text = Strings::get("FriendPvp_UI11"), .onClick = bind(&LadderEmbattleMediator::onClickBattle)});
  bindWidget<TwoLevelViceButton>(
      "bottom.button.button_embattle",
      {.text = Strings::get("Team_Fill"), .onClick = bind(&LadderEmbattleMediator::onClickEmbattle)});
  static constexpr ButtonHandler<LadderEmbattleMediator> kBtnHandlers[] = {
      {"bottom.button_left", &LadderEmbattleMediator::onClickLeft},
      {"bottom.button.button_right", &LadderEmbattleMediator::onClickRight},
  };
  mapButtonHandlers(kBtnHandlers);
}

// On a wider screen the strip of heroes is longer.
void LadderEmbattleMediator::adjustLayout(const LayoutFrame& frame) {
  RTPVPMediator::adjustLayout(frame);
  coverWindow(child("shade"));
  Node *strip = child("bottom.heroes"), *buttons = child("bottom.button");
  buttons->setPosition(getView()->getWidth() - buttons->getWidth(), 0);
  const float width = buttons->getPosition().x - strip->getPosition().x;
  // The strip reaches from its own left edge to the buttons: with a view 1400 wide, buttons 400
  // wide and the strip at 20, it gets 980. Before buildStripAndField() has made the widget, the
  // plain node is sized instead.
  _strip ? _strip->setWidth(width) : strip->setContentSize({width, strip->getHeight()});
}

void LadderEmbattleMediator::enterWithData(const Value& data) {
  RTPVPMediator::enterWithData(data);
  const LadderBanpick* picks = _ladderController->getModel();
  // Without a model the team starts with no heroes. This must come before buildStripAndField(),
  // which reads the picks and hands out the address of the line-up.
  _team =
      LadderTeam(picks ? picks->getPicksOf(_ladderController->getService()->fetchRid()) : LadderTeam::Heroes(), data);
  // This is read before handOver(), and the kept answer decides at the end whether the server is
  // asked for the time.
  const bool isInMatch = _ladderController->isLeading();
  _ladderController->handOver();
  mapListeners();
  buildStripAndField();
  createSurrenderButton();
  resetView();
  createTimer();
  setupHeadLayer();
  const Value& ready = _ladderController->getReadyPlayers();
  refreshRivalStatus(ready);
  // The player may have sent the team already, before their game was restarted.
  _isReady = std::ranges::count(ready.items(), Value(_ladderController->getService()->fetchRid())) > 0;
  if (isInMatch) requestEmbattleTime();
}

void LadderEmbattleMediator::didFinishLaunching(ViewTransitionType transition) {
  RTPVPMediator::didFinishLaunching(transition);
  // A battle that already waits in the controller takes the same path as one that comes by event.
  // Otherwise a player who has sent the team is told so again.
  if (const Value battle = _ladderController->takeBattle())
    enterBattleScene(Event(EVT_RTPVP_BATTLE_MATCH, battle));
  else if (_isReady)
    ui::toast(*this, "FriendPvp_UI12");
}

void LadderEmbattleMediator::onDispose() {
  cancelDelayCall(_timer);
  RTPVPMediator::onDispose();
}

void LadderEmbattleMediator::mapListeners() {
  mapEventListener(EVT_LADDER_EMBATTLE_READY, &LadderEmbattleMediator::onEmbattleReadyCallback);
  mapEventListener(EVT_RTPVP_BATTLE_RESULT, &LadderEmbattleMediator::onBattleResultCallback);
  mapEventListener(EVT_RTPVP_CONN_ERROR, &LadderEmbattleMediator::showConnectErrorAlert);
  mapEventListener(EVT_RTPVP_CONN_RESUMED, &LadderEmbattleMediator::onResumed);
  mapEventListener(EVT_RESIGN_ACTIVE, &LadderEmbattleMediator::homeResign);
  mapEventListener(EVT_BECOME_ACTIVE, &LadderEmbattleMediator::homeReturn);
}

// ---- Field and strip

void LadderEmbattleMediator::buildStripAndField() {
  // The map is filled before the widgets are made, because they look up their heroes through
  // findHero. It returns pointers into _heroes, so entries must stay there while the widgets use
  // them.
  for (const std::string& id : _team.getPicks())
    _heroes[id] = {.id = id,
                   .icon = LadderLook::describeHero(id),
                   .combat = ConfigReader::requireRecordById("RTPKHeroBase", id)["BattleValue"].asInt()};
  const HeroFinder findHero = [this](std::string_view id) -> const EmbattleHero* {
    const auto found = _heroes.find(id);
    return found == _heroes.end() ? nullptr : &found->second;
  };
  _strip =
      bindWidget<TeamHeroListWidget>("bottom.heroes", {.findHero = findHero,
                                                       .onTouch = bind(&LadderEmbattleMediator::onHeroIconTouchEvent),
                                                       .didScroll = bind(&LadderEmbattleMediator::refreshArrow),
                                                       .gap = kStripGap});
  _field = bindWidget<TeamMatrixWidget>("field", {.rules = _team.getLineUp().getRules(0),
                                                  .findHero = findHero,
                                                  .onTouch = bind(&LadderEmbattleMediator::onFloorTouchEvent)});
  // The drag gets this object's address, so it is static and outlives the call.
  static const EmbattleWords kWords;
  _drag = bindWidget<EmbattleDrag>("moving_panel", {.lineUp = &_team.getLineUp(),
                                                    .words = &kWords,
                                                    .list = _strip,
                                                    .findHero = findHero,
                                                    .onEnded = bind(&LadderEmbattleMediator::resetView),
                                                    .onHover = bind(&LadderEmbattleMediator::previewSwap),
                                                    .steepestScrollDegrees = 30,
                                                    .leavesOnlyToList = true});
  _drag->setBoards({_field});
}

void LadderEmbattleMediator::onHeroIconTouchEvent(const std::string& heroId, Node* sender, TouchEventType type) {
  if (!_isReady) _drag->onListTouch(heroId, sender, type);
}

void LadderEmbattleMediator::onFloorTouchEvent(TeamPlace place, Node* sender, TouchEventType type, bool isFix) {
  if (!_isReady) _drag->onPlaceTouch(place, sender, type, isFix);
}

void LadderEmbattleMediator::previewSwap(const std::string& heroId, const std::string& replacedId) {
  const Node* place = _strip->getTableView()->child(heroId + ".icon");
  // The strip may have no cell for this hero, or one without an icon, and then there is nothing to
  // preview.
  if (!place || place->getChildren().empty()) return;
  // While a drag hovers over a taken place, the dragged hero's cell shows the hero that would come
  // back to the strip. An empty replacedId restores the hero's own icon.
  static_cast<IconWidget&>(*place->getChildren().front())
      .refresh(_heroes[replacedId.empty() ? heroId : replacedId].icon);
}

void LadderEmbattleMediator::resetView() {
  // The bench is worked out first, because the strip and the arrows below are drawn from it.
  _team.updateBench();
  _field->show(_team.getLineUp());
  _field->markPlace({});
  _strip->updateHeroList(_team.getBench());
  refreshRulePanel();
}

void LadderEmbattleMediator::refreshRulePanel() {
  setText("head.time.txt_rule",
          Strings::get("RTPK_UI_18", {{"heroNums", _team.getHeroCount()}, {"maxNum", _team.getMaxHeroNumber()}}));
  refreshArrow();
}

void LadderEmbattleMediator::refreshArrow() {
  if (!_strip) return;
  const LuaTableView& table = *_strip->getTableView();
  // The offset is 0 at the left end and negative further right. With a table 600 wide and content
  // 900 wide, end is -300: at 0 only the right arrow can show, at -300 only the left one.
  const float offset = table.getContentOffset().x, end = table.getWidth() - table.getContainer()->getWidth();
  const bool hasMany = _team.getBench().size() >= kFewestHeroesForArrows;
  child("bottom.button_left")->setVisible(hasMany && offset < 0);
  child("bottom.button.button_right")->setVisible(hasMany && offset > end);
}

void LadderEmbattleMediator::moveTableViewByDirection(float direction) {
  // _isStripMoving stays set until the scroll has ended, so quick presses don't add up. The test
  // of _isReady comes first and leaves the flag untouched.
  if (_isReady || std::exchange(_isStripMoving, true)) return;
  LuaTableView& table = *_strip->getTableView();
  // If the content is narrower than the table, the difference is positive. Capping it at 0 keeps
  // the lower bound of std::clamp from exceeding the upper one, which the function requires.
  const float end = std::min(0.f, table.getWidth() - table.getContainer()->getWidth());
  // With end at -900, a step of -600 from -500 would reach -1100 and stops at -900.
  table.setContentOffset({std::clamp(table.getContentOffset().x + direction * kArrowScroll, end, 0.f), 0},
                         kArrowSeconds);
  getView()->runAction(act::sequence({act::delay(kArrowSeconds), act::call(whileAlive([this] {
                                        _isStripMoving = false;
                                        refreshArrow();
                                      }))}));
}

void LadderEmbattleMediator::onClickEmbattle() {
  if (_isReady) return;
  qelAudio::play("Se_Click_Common_1");
  _team.fill();
  resetView();
}

// ---- The header

void LadderEmbattleMediator::setupHeadLayer() {
  const LadderSeason& season = *_ladderMatchSystem->getLadderSeason();
  LadderLook::showPlayer(child("head.own"), season.getOwnInfo());
  LadderLook::showPlayer(child("head.rival"), season.getRivalInfo());
}

void LadderEmbattleMediator::refreshRivalStatus(const Value& readyPlayers) {
  const Value rivalId = _ladderMatchSystem->getLadderSeason()->getRivalInfo().rid;
  // The server's list holds the ids of the players who have sent their team, so the rival is ready
  // if their id is in it.
  const bool isRivalReady = std::ranges::count(readyPlayers.items(), rivalId) > 0;
  child("head.Image_embattle")->setVisible(!isRivalReady);
  child("head.Image_ready")->setVisible(isRivalReady);
}

void LadderEmbattleMediator::createSurrenderButton() {
  ui::onTap(*this, child("btn_surrender"), [this] {
    ui::ask(*this, {"Tower_Text48", Strings::get("RTPK_UI_60")}, [this] { _controller->leave(); });
  });
}

// ---- Time

void LadderEmbattleMediator::createTimer() {
  _timer = LuaScheduler::getInstance()->schedule(whileAlive([this](ScheduledTask*, double) { tick(); }), 1, true);
}

void LadderEmbattleMediator::tick() {
  // A time from the server is used once and replaces the local count. The rest is rounded up, so
  // 0.3 seconds still show as 1, and the limits keep it from 0 to 99, which is two digits at most.
  if (const auto passed = std::exchange(_passTime, {}))
    _secondToShow = static_cast<int>(std::ceil(std::clamp<double>(LadderProtocol::kTeamupSeconds - *passed, 0, 99)));
  if (_secondToShow >= 0) {
    // A countdown that is running, or has been set anew by the server, stops the wait for the
    // battle.
    _waitCount.reset();
    drawSeconds(_secondToShow);
  }
  if (_secondToShow == 0) {
    // Zero is passed once in each countdown, since the count goes on below zero. The team is then
    // sent as it stands, and does nothing if the player was already ready.
    _waitCount = 0;
    enterBattle();
  }
  // The wait starts in the same tick that reaches zero, so that tick counts as the first and the
  // alert comes 14 ticks later. The test for equality keeps it from coming again on the ticks
  // after that.
  if (_waitCount && ++*_waitCount == kLongestWaitTicks && !_hasResult) showConnectErrorAlert();
  --_secondToShow;
}

void LadderEmbattleMediator::drawSeconds(int seconds) {
  Node* box = child("head.time.digits");
  box->removeAllChildren();
  box->setUserValue("seconds", seconds);
  const std::string digits = std::to_string(seconds);
  for (size_t i = 0; i < digits.size(); ++i) {
    auto digit = make<Image>(std::string("dj_text_djs_") + digits[i] + ".png");
    // The digits are centred on the box with one point between them. Two digits stand half a step
    // to the left and right of the middle, and a single digit stands in the middle.
    digit->setPosition((digit->getWidth() + 1) * (float(i) - float(digits.size() - 1) / 2), 0);
    box->addChild(digit);
  }
}

void LadderEmbattleMediator::requestEmbattleTime() {
  _ladderController->requestEmbattleTime(
      onSuccess([this](const Value& data) { _passTime = data["passTime"].asNumber(); }));
}

void LadderEmbattleMediator::homeReturn() {
  // After a return the countdown is set again from the server's time, unless the battle already
  // has its result.
  if (_wasInactive && !_hasResult) requestEmbattleTime();
}

// The rival may have sent their team while the connection was down.
void LadderEmbattleMediator::onResumed() {
  _ladderController->requestPickStatus(onSuccess([this](const Value& status) { refreshRivalStatus(status["ready"]); }));
}

// ---- Into the battle

void LadderEmbattleMediator::onClickBattle() {
  if (_isReady) return;
  if (_team.getHeroCount() == 0) return ui::toast(*this, "Team_TEXT_5");
  const auto getReady = [this] {
    enterBattle();
    ui::toast(*this, "FriendPvp_UI12");
  };
  // The question is asked only if the player could still add a hero: there is room on the field
  // and somebody on the bench.
  if (_team.getHeroCount() < _team.getMaxHeroNumber() && !_team.getBench().empty())
    return ui::ask(*this, {"Tower_Text48", Strings::get("Team_Lack")}, getReady);
  getReady();
}

void LadderEmbattleMediator::enterBattle() {
  // The button and the countdown can both get here, and the exchange lets the team be sent only
  // once.
  if (std::exchange(_isReady, true)) return;
  // This ends a drag that is under way, and its hero stays where the drag began.
  _drag->setBoards({_field});
  resetView();
  _ladderController->ready(_team.makeTeamData());
}

// Opens the battle without a loading screen, since this scene has loaded all that the battle needs.
void LadderEmbattleMediator::battleMatch(const Ref<RTPVPBattleSession>& session, std::string_view bgId) {
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "rtpvpBattle", {}, makeBattle(session, bgId)->toValue()));
}

void LadderEmbattleMediator::battleShowResult(const Value& resultData) {
  // Only the first result counts. The delayed call holds the match system and is bound to its
  // life, so it doesn't touch this mediator.
  if (std::exchange(_hasResult, true)) return;
  LadderMatchSystem* system = _ladderMatchSystem.get();
  delayCallByTime(kResultDelayMs,
                  system->whileAlive([system, resultData] { system->requestBattleResult(resultData); }));
}

void LadderEmbattleMediator::showConnectErrorAlert() {
  // After an error that can't be repaired, this alert is not put up as well.
  if (GameServerAgent::getInstance()->getWaitingHandler()->getEventType() == WaitingEvent::kUnrepairableErr) return;
  const Value alert = Value::map({{"title", Strings::get("Tower_Text48")},
                                  {"content", Strings::get("RTPK_UI_101")},
                                  {"sureBtn", Value::map()},
                                  {"notMaskClose", true}});
  // The callback ignores the answer, so closing the alert in any way leaves the match first and
  // then goes home.
  dispatch(PopupEvent("alertView", alert, whileAlive([this](const Value&) {
                        _controller->leave();
                        _ladderMatchSystem->leaveForHome();
                      })));
}
