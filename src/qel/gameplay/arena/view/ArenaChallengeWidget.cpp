/*
 * Runs a horizontal list of rivals whose cells, buttons and counters are drawn from the arena
 * system's challenge record, so the widget holds no copy of its own. Events redraw the list
 * through refresh(), which tries to keep the scroll position, or after a fight through
 * onChallenged(), which does not. Taps end in calls to the arena system; fights and sweeps first
 * pass withChallenge(), which puts a purchase dialog in between when no challenge is left. Timers
 * update the champion's time and bring up speech bubbles. userInject() creates the table, so it
 * has to run before a refresh or a bubble.
 */
#include "qel/gameplay/arena/view/ArenaChallengeWidget.h"

#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Random.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/arena/ArenaEvents.h"
#include "qel/gameplay/arena/controller/ArenaSystem.h"
#include "qel/gameplay/arena/view/ArenaRivalCell.h"
#include "qel/gameplay/bag/controller/BagSystem.h"
#include "qel/gameplay/develop/DevelopEvents.h"
#include "qel/gameplay/develop/controller/DevelopSystem.h"
#include "qel/gameplay/playerInfo/PlayerInfoConfig.h"
#include "qel/gameplay/playerInfo/controller/PlayerInfoSystem.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

// Scroll positions are reckoned by multiplying and dividing by kCellWidth, so it has to match the
// width of a cell in the table.
constexpr float kCellWidth = 203, kDeclareDuration = 3;
constexpr Color kEnoughColor{120, 240, 130}, kLackingColor{255, 90, 80};

}  // namespace

void ArenaChallengeWidget::userInject() {
  BaseWidget::userInject();
  _table =
      LuaTableView::placeOn(child("scrollnode"), {.cellNumFunc = [this] { return getRivals().size(); },
                                                  .cellTemplate = child("respectpanel"),
                                                  .fillCell = [this](Node* cell, int index) { fillCell(cell, index); },
                                                  .direction = ScrollDirection::kHorizontal});
  bindWidget<ThreeLevelViceButton>(
      "bottomnode.button_change",
      {.text = Strings::get("Arena_Refresh"), .onClick = bind(&ArenaChallengeWidget::onClickRefreshPlayer)});
  // Nothing waits for this purchase, so the callback is empty and buying only refreshes the page.
  ui::onTap(*this, child("bottomnode.addbtn"), [this] { showBuyChallengeTimesDialog(false, {}); });
  RedPoint::addTo(child("bottomnode.dot"), [this] { return _arenaSystem->hasRedPointForChallenge(); });
  getView()->schedule(whileAlive([this](float) { showChampionTimes(); }), 1);
  // A bubble grows for 0.3 seconds and stays for 3, so it is gone before the next round comes 6
  // seconds later.
  getView()->schedule(whileAlive([this](float) { showDeclaration(); }), 2 * kDeclareDuration);
  for (const EventType event :
       {EVT_ARENA_CHALLANGEREFRESH, EVT_ARENA_REFRESHENERY, EVT_ARENA_WORSHIP_SUCC, EVT_ARENA_BUYCHALLANGETIME})
    mapEventListener(event, &ArenaChallengeWidget::refresh);
  // A player update can change the diamonds and with them the colour of the price, but this
  // handler leaves the list alone and redraws just the counters.
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ArenaChallengeWidget::showTimes);
  mapEventListener(EVT_ARENA_CHALLANGE, &ArenaChallengeWidget::onChallenged);
}

const std::vector<ArenaOppoRecord>& ArenaChallengeWidget::getRivals() const {
  return _arenaSystem->getChallengeRecord().enemyList;
}

// Gives the size of the list when the player is not in it, so the result must be checked before it
// is used as an index.
int ArenaChallengeWidget::findOwnIndex() const {
  const auto own =
      std::ranges::find_if(getRivals(), [this](const auto& rival) { return _arenaSystem->isOwn(rival.rid); });
  return static_cast<int>(own - getRivals().begin());
}

void ArenaChallengeWidget::refreshView(bool keepOppoPos) {
  showTimes();
  // The table's count is still that of the last load here, so it has to be read before
  // reloadData(). If the list has grown or shrunk, the old scroll position is given up even when
  // the caller asked to keep it.
  const bool isAsLong = _table->getCellCount() == getRivals().size();
  _table->reloadData(true);
  if (keepOppoPos && isAsLong) return;
  // The own cell stands third from the right.
  const float shownTo = kCellWidth * float(std::min<size_t>(getRivals().size(), size_t(findOwnIndex()) + 3));
  // With the own cell at index 5 of 10, shownTo is 203 * 8 = 1624; in a view 1000 wide the offset
  // becomes -624, and cell 7 ends at the right edge. The outer min keeps a list shorter than the
  // view at its left end. The inner one stops at the last cell when fewer than two rivals follow,
  // or when the player is not listed.
  _table->setContentOffset({std::min(0.f, _table->getViewSize().width - shownTo), 0});
  // Of ten rivals this is the one at index 6. The signal below goes out even if there is no such
  // cell, but not after a refresh that kept its position, which has returned by now.
  if (const Node* cell = _table->cellAtIndex(int(getRivals().size()) - 4))
    setClickEnv(*this, "arena.challenge_btn", cell->child("pkbtn"));
  notifyWaiting(*this, "list_anim_end");
}

void ArenaChallengeWidget::showTimes() {
  const ArenaChallengeRecord& record = _arenaSystem->getChallengeRecord();
  setText("bottomnode.timelabel", std::to_string(record.challengeTime) + "/" + std::to_string(record.maxChallengeTime));
  child<Text>("bottomnode.timelabel")->setTextColor(record.challengeTime > 0 ? kEnoughColor : kLackingColor);
  child("bottomnode.addbtn")->setVisible(record.challengeTime <= 0);
  // A price of 0 is shown as free, and the label then stays white even with no diamonds, because
  // the comparison below is >=.
  const int64_t price = _arenaSystem->getRefreshEnemyCost();
  setText("bottomnode.costlabel", Strings::get(price > 0 ? "Arena_Price" : "Arena_Free", {{"count", price}}));
  child<Text>("bottomnode.costlabel")
      ->setTextColor(_bagSystem->getDiamond() >= price ? Color{255, 255, 255} : kLackingColor);
  setText("bottomnode.label_worshipTimes", std::to_string(_arenaSystem->getArena().getWorshipCnt()) + "/" +
                                               ConfigReader::getConfigValue("Arena_WorshipAssistTimes").asText());
}

void ArenaChallengeWidget::fillCell(Node* cell, int index) {
  const ArenaOppoRecord& rival = getRivals()[size_t(index)];
  ArenaRivalCell::fill(cell, *_arenaSystem.get(), rival);
  // Each fill hides the bubble, so words shown for one rival do not stay when the cell is given to
  // another.
  cell->child("paonode")->setVisible(false);
  // Either unlock permits sweeping, but ArenaSweep alone puts the number of challenges left on the
  // button's title.
  const bool sweepsAll = bool(_systemKeeper->isUnlock("ArenaSweep"));
  const auto offer =
      ArenaRivalCell::findOffer(*_arenaSystem.get(), rival, sweepsAll || _systemKeeper->isUnlock("Arena_Sweep"));
  // The hint on the rank needed gives way to the worship button when both would apply. In neither
  // case does findOffer() allow a fight, a sweep or the team button.
  cell->child("tiplabel1")->setVisible(offer.isOutOfReach && !offer.worship);
  cell->setText("tiplabel1",
                Strings::get("Arean_Text42", {{"rank", ConfigReader::getConfigValue("Arena_ChallengeTop")}}));
  const int64_t left = _arenaSystem->getChallengeTime();
  static_cast<Button*>(cell->child("wipebtn"))
      ->setTitleText(Strings::get(sweepsAll && left > 0 ? "Arean_Sweep_Text_6" : "STAGE_SWEEP", {{"num", left}}));

  // Visibility and tap handler are set anew on each fill, so a cell that is used again does not
  // act for its former rival. The [=] handlers below copy the rival's record, because the list it
  // came from may be reloaded before the tap.
  const auto offerButton = [&](const char* name, bool isShown, Callback<void()> onClick) {
    cell->child(name)->setVisible(isShown);
    ui::onTap(*this, cell->child(name), [onClick] { onClick(); });
  };
  offerButton("touchpanel", true, [=, this] { _arenaSystem->showPlayer(rival.rid); });
  offerButton("pkbtn", offer.challenge, [=, this] { onClickChallenge(rival); });
  // Starts the same fight as pkbtn. It is the one shown beside the sweep button, as findOffer()
  // never sets challenge and sweep together.
  offerButton("challengebtn", offer.sweep, [=, this] { onClickChallenge(rival); });
  offerButton("wipebtn", offer.sweep, [=, this] { onClickWipe(rival); });
  offerButton("teambtn", offer.embattle, [this] { _arenaSystem->tryEnterEmbattle(); });
  offerButton("worShipBtn", offer.worship, [=, this] {
    qelAudio::play("Se_Click_Worship");
    _arenaSystem->requestArenaWorship(rival);
  });
}

void ArenaChallengeWidget::showChampionTimes() {
  // The list can be empty while the table still has an old cell, and front() must not be called on
  // an empty vector.
  if (Node* cell = _table->cellAtIndex(0); cell && !getRivals().empty())
    ArenaRivalCell::showChampionTime(cell, *_arenaSystem.get(), getRivals().front());
}

void ArenaChallengeWidget::showDeclaration() {
  std::vector<int> speakers;
  // Candidates are rivals who have a declaration and whose cell the table can hand out now; a
  // bubble for others would have nowhere to appear.
  for (int index = 0; index < std::ssize(getRivals()); ++index)
    if (_table->cellAtIndex(index) && !getRivals()[size_t(index)].declareText.empty()) speakers.push_back(index);
  if (speakers.empty()) return;
  // Both bounds can be drawn, hence size - 1. The return above keeps the upper bound from becoming
  // -1.
  const int chosen = speakers[size_t(Random::shared().random(0, int(speakers.size()) - 1))];
  showBubble(chosen, getRivals()[size_t(chosen)].declareText, kDeclareDuration);
}

void ArenaChallengeWidget::showLoseTip() {
  // A greater number is a worse rank, so players ranked better than the configured one do not get
  // the tip.
  if (_arenaSystem->getArena().getCurRank() >= ConfigReader::getConfigValue("Arena_LostBubbleRank").asInt())
    showBubble(findOwnIndex() - 2, Strings::get("Arena_LostBubble"), 2 * kDeclareDuration, "beStrongView");
}

void ArenaChallengeWidget::showGetDiamondRewardTip() {
  // Rounding up skips a cell cut off at the left: at an offset of -500, 500 / 203 = 2.46 gives
  // index 3, which starts at 609.
  const auto index = size_t(std::ceil(-_table->getContentOffset().x / kCellWidth));
  if (index >= getRivals().size() || !_arenaSystem->isShowRankDimondRewardTip()) return;
  const int64_t diamonds = _arenaSystem->getCanGetDiamondRewardCounts(getRivals()[index].rank);
  if (diamonds == 0) return;
  // Saved only after the reward proved to be more than nothing, so a rival without one does not
  // use up the tip.
  _arenaSystem->saveGetReawardTipState();
  showBubble(int(index), Strings::get("Arena_DiamondTip", {{"count", diamonds}}), 8);
}

void ArenaChallengeWidget::showBubble(int index, const std::string& text, float seconds, const char* link) {
  Node* cell = _table->cellAtIndex(index);
  if (!cell) return;
  Node* bubble = cell->child("paonode");
  bubble->setText("text", text);
  ui::onTap(*this, bubble, [this, link] { dispatch(ViewEvent(EVT_PUSH_VIEW, link)); });
  // The handler is set with or without a link; switching touch off keeps it from pushing a view
  // with a null name.
  bubble->setTouchEnabled(link != nullptr);
  // An earlier bubble on this cell may still be running, and its hide() would cut the new one
  // short.
  bubble->stopAllActions();
  bubble->setScale(0);
  bubble->runAction(act::sequence({act::show(), act::scaleTo(0.3f, 1), act::delay(seconds), act::hide()}));
}

void ArenaChallengeWidget::onChallenged() {
  getInjector()->getInstance<DevelopSystem>()->markGameGlanceByTag(GameGlanceType::kArenaChallenge);
  // A fight can move the player to another rank, so the list scrolls to the own cell again.
  refreshView(false);
}

void ArenaChallengeWidget::onClickChallenge(const ArenaOppoRecord& rival) {
  qelAudio::play("Se_Click_Battle");
  // In a triple arena the rival's card is fetched first and the versus screen opened with it; that
  // screen's callback then leads to the same askChallengeMessage() as the direct way.
  if (!_arenaSystem->getArena().isTriple()) return askChallengeMessage(rival);
  _playerInfoSystem->requestPlayerInfo(
      PlayerInfoShowEvn::kArena, rival.rid, {}, whileAlive([=, this](const Value& card) {
        _arenaSystem->tryEnterTripleVersus(card, whileAlive([=, this] { askChallengeMessage(rival); }));
      }));
}

// Changing teams on the versus screen reloads the list, so he may be gone.
void ArenaChallengeWidget::askChallengeMessage(const ArenaOppoRecord& tapped) {
  if (GameConfigs::isOn("forbiddenBattle")) {
    dispatch(ShowTipEvent(Strings::get("forbiddenBattleTips")));
    return;
  }
  // The request carries only a rank, so whoever holds that rank now must be the rival who was
  // tapped. If A was tapped at rank 12 and B stands there after a reload, the rid differs and no
  // challenge is requested.
  const auto listed = std::ranges::find(getRivals(), tapped.rank, &ArenaOppoRecord::rank);
  if (listed == getRivals().end() || listed->rid != tapped.rid) {
    dispatch(ShowTipEvent(Strings::get("Arena_RivalChanged")));
    return;
  }
  withChallenge(true, [this, rank = tapped.rank] { _arenaSystem->requestChallenge(rank); });
}

void ArenaChallengeWidget::onClickWipe(const ArenaOppoRecord& rival) {
  // The request itself names just the rank, so the defender's avatar, name and club are sent along
  // from the record that was tapped.
  const Value defender =
      Value::map({{"avatarId", rival.headId}, {"nickname", rival.nickName}, {"clubname", rival.clubName}});
  withChallenge(false, [=, this] {
    _arenaSystem->requestArenaWipe(rival.rank, Value::map({{"defenderRankInfo", defender}}));
  });
}

void ArenaChallengeWidget::onClickRefreshPlayer() {
  if (_bagSystem->checkCostEnough("IR_Diamond", _arenaSystem->getRefreshEnemyCost(), Shortage::kTip))
    _arenaSystem->requestRefreshPlayer();
}

void ArenaChallengeWidget::withChallenge(bool isBattle, Callback<void()> goOn) {
  if (_arenaSystem->getChallengeTime() > 0) return goOn();
  showBuyChallengeTimesDialog(isBattle, goOn);
}

void ArenaChallengeWidget::showBuyChallengeTimesDialog(bool isBattle, Callback<void()> goOn) {
  // The count is taken once and captured below, so the answer is handled the same way as the
  // dialog that was opened, even if the number of tickets changes meanwhile. Exactly one ticket
  // leaves no amount to choose and gets the simpler popup; none or several get the one for
  // multiple purchases.
  const int64_t tickets = _arenaSystem->getTicketCount();
  const Value data = Value::map({{"time", _arenaSystem->getChallengeRecord().buyChallengeTimes},
                                 {"useTicket", tickets > 0},
                                 {"battle", isBattle}});
  // Both ways of paying end here. The page is refreshed before the waiting action goes on, and
  // goOn is empty when the purchase came from the plus button.
  const Callback<void()> onBought = whileAlive([=, this] {
    refresh();
    if (goOn) goOn();
  });
  dispatch(PopupEvent(
      tickets == 1 ? "ArenaBuyTimeTipView" : "ArenaBuyMultiTimesView", data, whileAlive([=, this](const Value& answer) {
        if (!isConfirmed(answer)) return;
        // An answer without buyNum counts as one.
        const int64_t count = answer["buyNum"].asInt(1);
        if (tickets == 0) return _arenaSystem->requestBuyChallengeTimes(count, onBought);
        _bagSystem->requestUseItem(ArenaSystem::kTicketId, count, [onBought](const Value&) { onBought(); });
      })));
}
