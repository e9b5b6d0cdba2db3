/*
 * Shows the current round: both heroines, their popularity, the fans' rankings and a dialogue in
 * bubbles. refreshView() draws the round and remembers its id and state in _roundId and
 * _roundState. A timer then calls tick() every second, which compares them with the clock. On a
 * change it stops watching and requests news, and the next refreshView() starts the watch again.
 * Between changes, tick() renews the status line, the rankings and the bubbles.
 */
#include "qel/gameplay/contests/pageant/view/BeautyPageantMainMediator.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "foundation/Log.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/pageant/PageantEvents.h"
#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantRound.h"
#include "qel/gameplay/contests/pageant/view/parts/BeautyPageantButtonBarWidget.h"
#include "qel/gameplay/contests/pageant/view/parts/BeautyPageantFansWidget.h"
#include "qel/gameplay/contests/pageant/view/parts/PageantLook.h"
#include "qel/gameplay/social/chat/view/HomeChatMessageWidget.h"
#include "qel/rules/ChatRules.h"
#include "qel/rules/PageantRules.h"
#include "qel/utils/qelAudio.h"

namespace {

// Shows or hides a panel under a heroine. A panel that appears grows out of her feet.
void popUpWhen(bool isShown, Node* panel) {
  // Animates just the change from hidden to shown, so a refresh in the same state doesn't replay
  // the growth.
  if (isShown && !panel->isVisible()) {
    panel->setScale(0.2f);
    panel->runAction(act::easeBackOut(act::scaleTo(0.35f, 1)));
  }
  panel->setVisible(isShown);
}

}  // namespace

void BeautyPageantMainMediator::setupUIViewHierarchy(const Value& data) {
  BeautyPageantScreen::setupUIViewHierarchy(data);
  _buttonBar = bindWidget<BeautyPageantButtonBarWidget>("buttons");
  _buttonBar->setupData(Value::map({{"crossId", _crossId}}));
  // The chat panel is hidden when no ticker could be bound to it.
  child("chat")->setVisible(bindChatTicker(*this, child("chat"), ChannelId::kHomeChatFilter, ChatTabType::kPageant) !=
                            nullptr);
  bindTopBar("Flower101_Title_Main");
  for (const int side : PageantRules::kSides) {
    // Sides count from 1 and the array from 0: side 1 goes to index 0 and side 2 to index 1, as in
    // the round's own players.
    _fans[side == 2] = bindWidget<BeautyPageantFansWidget>(
        StringFormat("fans_{}", side), {.onClickFansRank = bind(&BeautyPageantMainMediator::onClickFansRank)});
    Node* button = getSide(side)->child("vote.btn_present");
    ui::onTap(*this, button, [this, side] { onClickPresent(side); });
    // The season is checked at each call, since it may be gone by the time the red point asks.
    RedPoint::addTo(button, whileAlive([this] { return _season && _season->hasFreeRoses(); }));
  }
  // Must follow the binding of the widgets: refreshView() uses _buttonBar, and the fans' requests
  // it sets off through tick() end in _fans.
  refreshView();
  getView()->schedule(whileAlive([this](float) { tick(); }), 1);
  playEntry();
  mapEventListener(EVT_BEAUTY_PAGEANT_RANK_REFRESH, &BeautyPageantMainMediator::requestFans);
}

void BeautyPageantMainMediator::playEntry() {
  PageantLook::slideIn(child("buttons"), {0, -120});
  PageantLook::slideIn(child("versus"), {0, 120});
  for (const int side : PageantRules::kSides) {
    // Side 1 comes in from the left and side 2 from the right, each together with its fans'
    // ranking.
    const Vec2 outside{side == 1 ? -300.f : 300.f, 0};
    PageantLook::slideIn(getSide(side), outside);
    PageantLook::slideIn(child(StringFormat("fans_{}", side)), outside);
  }
}

void BeautyPageantMainMediator::refreshView() {
  if (!isSeasonValid()) return dismiss();
  const BeautyPageantRound& round = _season->getCurrentRound();
  // Both values must be set before the calls below, which read them to choose panels, pictures and
  // texts.
  _roundId = round.getId();
  _roundState = _season->getContestRoundPKState(_roundId);
  for (const int side : PageantRules::kSides) showHeroine(round, side);
  showPopularity(round);
  // Must come before tick(), which otherwise returns at once and leaves the status line and the
  // rankings as they were.
  _isWatching = true;
  tick();
  _buttonBar->refreshView();
}

void BeautyPageantMainMediator::showHeroine(const BeautyPageantRound& round, int sideId) {
  Node* side = getSide(sideId);
  const std::string& heroId = round.getPlayerBySideId(sideId).getHeroId();
  side->setVisible(!heroId.empty());
  // An undecided heroine hides her side and leaves the other one untouched.
  if (heroId.empty())
    return logError("Error! BeautyPageant heroId == nil, roundId = {}, sideId = {}", _roundId, sideId);
  const BeautyPageantPKResult result = round.getPlayerResult(heroId);
  side->setText("txt_title", BeautyPageantSystem::getQueenTitle(heroId));
  // While the round is undecided the result is kDefault, so neither heroine is drawn as the loser.
  PageantLook::showHeroine(side->child<Image>("role.portrait"), heroId, sideId, result == BeautyPageantPKResult::kLose);
  popUpWhen(_roundState == BeautyPageantPKState::kVote, side->child("vote"));
  popUpWhen(_roundState == BeautyPageantPKState::kSleep, side->child("sleep"));
  auto* mark = side->child<Image>("sleep.result");
  mark->setVisible(result != BeautyPageantPKResult::kDefault);
  // The picture's number is the value of the result, so renumbering the enum would call for
  // renamed pictures.
  if (mark->isVisible()) mark->setPicture(StringFormat("txt_pageant_result_{}.png", static_cast<int>(result)));
}

void BeautyPageantMainMediator::showPopularity(const BeautyPageantRound& round) {
  using enum BeautyPageantPKState;
  // Any other state yields 0, which leaves the present picture in place.
  if (const int picture = _roundState == kVote ? 1 : _roundState == kSleep ? 2 : _roundState == kStart ? 3 : 0)
    child<Image>("versus.state")->setPicture(StringFormat("txt_pageant_round_{}.png", picture));
  const int64_t left = round.getPlayerBySideId(1).getPopularity(),
                total = left + round.getPlayerBySideId(2).getPopularity();
  // Without any votes the bars stand at 50 each, which also avoids a division by zero. With 300
  // against 100, the left share is 75 and the right one 25.
  const float leftShare = total == 0 ? 50 : static_cast<float>(left) * 100 / static_cast<float>(total);
  for (const int side : PageantRules::kSides) {
    setText(StringFormat("versus.txt_popularity_{}", side),
            Strings::get("Flower101_UI_Popularity", {{"count", round.getPlayerBySideId(side).getPopularity()}}));
    child<Bar>(StringFormat("versus.bar_{}", side))->setPercent(side == 1 ? leftShare : 100 - leftShare);
  }
  const Node* bar = child("versus.bar_1");
  Node* marker = child("versus.marker");
  // The offset is measured from the middle of the bar. A share of 75 puts the marker a quarter of
  // the bar's width to the right, and 50 puts it in the centre.
  marker->setPosition(bar->getPosition() + Vec2{bar->getWidth() * (leftShare / 100 - 0.5f), 0});
  // Ends the pulse of an earlier refresh and resets its scale. Otherwise pulses would pile up, or
  // the marker would stay at a size between 1 and 1.2 after the vote.
  marker->stopAllActions();
  marker->setScale(1);
  if (_roundState == kVote)
    marker->runAction(act::repeatForever(act::sequence({act::scaleTo(0.4f, 1.2f), act::scaleTo(0.4f, 1)})));
}

void BeautyPageantMainMediator::tick() {
  constexpr int64_t kFansSeconds = 60;
  if (!isSeasonValid()) return dismiss();
  // Set while news is awaited and after the contest has finished, when there is nothing left to
  // compare.
  if (!_isWatching) return;
  if (_season->isContestFinish()) {
    _isWatching = false;
    return showStatus();
  }
  // The clock has moved past what is on screen. Watching stops so that the news is requested once
  // and not every second, and the cleared time makes the first tick after the refresh fetch the
  // rankings anew.
  if (_season->getCurrentRoundId() != _roundId || _season->getContestRoundPKState(_roundId) != _roundState) {
    _isWatching = false;
    _fansRequestTime.reset();
    return requestNews();
  }
  showStatus();
  const bool isVoting = _roundState == BeautyPageantPKState::kVote;
  const int64_t now = GameServerAgent::remoteTimestamp();
  // The rankings are fetched once in any state, and again every 60 seconds during a vote. A
  // request at 1000 is followed by one at 1060.
  if (!_fansRequestTime || (isVoting && now - *_fansRequestTime >= kFansSeconds)) {
    requestFans();
    _fansRequestTime = now;
  }
  // Outside the vote the dialogue is dropped, so the next vote begins with a newly picked one.
  if (isVoting)
    stepBubble();
  else
    _bubbleGroup.clear();
}

void BeautyPageantMainMediator::showLabel(const char* path, const std::string& text) {
  setText(path, text);
  // An empty text hides the label, which showStatus() uses to clear what an earlier state had
  // shown.
  child(path)->setVisible(!text.empty());
}

void BeautyPageantMainMediator::showStatus() {
  const int64_t countdown = _season->getCurrentRoundCountdown();
  // The countdown is negative when no change lies ahead, that is, after the last round. The
  // round's name is then shown, as it is during a vote.
  const bool isVoting = _roundState == BeautyPageantPKState::kVote, showsName = isVoting || countdown < 0;
  showLabel("versus.txt_round", showsName ? BeautyPageantSystem::getRoundName(_roundId) : "");
  if (isVoting) showLabel("versus.txt_status", TimeUtil::formatTime("${HH}:${MM}:${SS}", countdown));
  if (showsName) return showLabel("versus.txt_countdown", "");
  const bool isDecided = _roundState == BeautyPageantPKState::kSleep;
  // The countdown runs to the next change: from kStart to the vote, and from kSleep to the end of
  // the round. Other states keep the labels as they are.
  if (!isDecided && _roundState != BeautyPageantPKState::kStart) return;
  showLabel("versus.txt_status", Strings::get(isDecided ? "Flower101_UI_StatusKO" : "Flower101_UI_StatusVS"));
  showLabel("versus.txt_countdown",
            Strings::get(isDecided ? "Flower101_TF_NextRoundStart" : "Flower101_TF_RoundVoteStart",
                         TimeUtil::timeToCountdown(countdown)));
}

void BeautyPageantMainMediator::requestFans() {
  // Asks for the round on screen and not the one the clock has reached, so the rankings match the
  // heroines shown.
  const BeautyPageantRound* round = isSeasonValid() ? _season->getContestRound(_roundId) : nullptr;
  if (!round) return;
  const int rankType = _season->getFansRankType();
  for (const int side : PageantRules::kSides) {
    const std::string& heroId = round->getPlayerBySideId(side).getHeroId();
    if (heroId.empty()) continue;
    const std::string subId = PageantRules::getFansId(heroId, _roundId);
    // The answer comes later, so the callback copies `subId` and `side`, which are gone by then,
    // and is dropped if the screen no longer exists.
    _system->sendFansRankRequest(rankType, subId, 1, BeautyPageantFansWidget::kFansRankCapacity,
                                 whileAlive([=, this] { _fans[side == 2]->refreshHero(rankType, subId); }));
  }
}

void BeautyPageantMainMediator::stepBubble() {
  // Lets a bubble finish before the next line. One lasts 0.25 + 2 + 0.25 = 2.5 seconds, so with a
  // tick every second the next line comes on the third tick.
  if (_isBubblePlaying) return;
  if (_bubbleGroup.empty()) {
    _bubbleGroup = _season->getCurrentRound().getRandomBubbleId();
    _nextBubbleLine = 0;
  }
  // Lines count from 0. A dialogue of three plays 0, 1 and 2; index 3 then finds nothing and
  // clears the group, so the following tick picks another.
  const size_t index = _nextBubbleLine++;
  const Value& group = ConfigReader::getConfigValue(_bubbleGroup);
  if (!group) return;
  // `Order` names the side that speaks the line, and side 1 speaks if it has no entry.
  if (const Value& line = group["Dialogue"][index]) return playBubble(group["Order"][index].asInt32(1), line.text());
  _bubbleGroup.clear();
}

void BeautyPageantMainMediator::playBubble(int sideId, std::string_view textId) {
  Node* bubble = getSide(sideId)->child("bubble");
  // Blocks stepBubble() until the last action of the sequence below clears it.
  _isBubblePlaying = true;
  bubble->setText("txt", Strings::get(textId));
  bubble->stopAllActions();
  bubble->setVisible(true);
  bubble->setOpacity(0);
  bubble->runAction(act::sequence({act::fadeIn(0.25f), act::delay(2), act::fadeOut(0.25f), act::hide(),
                                   act::call(whileAlive([this] { _isBubblePlaying = false; }))}));
}

void BeautyPageantMainMediator::onClickPresent(int sideId) {
  if (!isSeasonValid()) return;
  // Asks the clock again instead of trusting _roundState, which can lag by up to a tick.
  if (!_season->isContestCanVote()) return ui::toast(*this, "Flower101_Tips_RoundCannotVote");
  const BeautyPageantRound& round = _season->getCurrentRound();
  const std::string& heroId = round.getPlayerBySideId(sideId).getHeroId();
  if (heroId.empty()) return;
  qelAudio::play("Se_Click_Open_1");
  // Passes ids rather than the round itself, as the season's rounds may be replaced while the
  // other view is open.
  dispatch(ViewEvent(
      EVT_SWITCH_VIEW, "BeautyPageantPresentView", {},
      Value::map({{"crossId", _crossId}, {"roundId", round.getId()}, {"sideId", sideId}, {"heroId", heroId}})));
}

void BeautyPageantMainMediator::onClickFansRank() {
  // Opens the ranking of the round that is current at the moment of the click.
  if (_season) openRoundPopup("BeautyPageantFansRankPopup", _season->getCurrentRoundId());
}
