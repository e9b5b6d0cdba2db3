#include "qel/gameplay/contests/arena/view/page/ArenaChallengeMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/FitView.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/arena/ArenaEvents.h"
#include "qel/gameplay/contests/arena/controller/ArenaBattles.h"
#include "qel/gameplay/contests/arena/controller/ArenaEmbattle.h"
#include "qel/gameplay/contests/arena/controller/ArenaSystem.h"
#include "qel/gameplay/contests/arena/view/page/ArenaBubblesWidget.h"
#include "qel/gameplay/contests/arena/view/page/ArenaRivalCell.h"
#include "qel/gameplay/contests/arena/view/page/ArenaStandingWidget.h"
#include "qel/gameplay/heroes/hero/team/TeamEvents.h"
#include "qel/gameplay/player/bag/BagEvents.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/gameplay/player/develop/DevelopEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/playerInfo/PlayerInfoConfig.h"
#include "qel/gameplay/player/playerInfo/controller/PlayerInfoSystem.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"
#include "vosk/Injector.h"

namespace {

constexpr Color kEnoughColor{120, 240, 130}, kLackingColor{255, 90, 80};

}  // namespace

void ArenaChallengeMediator::userInject() {
  BaseWidget::userInject();
  _standing = bindWidget<ArenaStandingWidget>("topnode");
  widenWithWindow(*child("scrollnode"));
  _table = LuaTableView::placeOn(child("scrollnode"), {.cellNumFunc = [this] { return getRivals().size(); },
                                                       .cellTemplate = child("respectpanel"),
                                                       .fillCell = bind(&ArenaChallengeMediator::fillCell),
                                                       .didScroll =
                                                           [this] {
                                                             if (_bubbles) _bubbles->onScrolled();
                                                           },
                                                       .direction = ScrollDirection::kHorizontal});
  _bubbles = bindWidget<ArenaBubblesWidget>("bubbles", {.table = _table});
  bindWidget<ThreeLevelViceButton>(
      "bottomnode.button_change",
      {.text = Strings::get("Arena_Refresh"), .onClick = bind(&ArenaChallengeMediator::onClickRefreshPlayer)});
  ui::onTap(*this, child("bottomnode.addbtn"), [this] { showBuyChallengeTimesDialog(false, {}); });
  ui::putInto(child("bottomnode.costnode.costimgnode"), IconFactory::createSimplePic("IR_Diamond", 30));
  RedPoint::addTo(child("bottomnode.dot"), [this] { return _arenaSystem->hasRedPointForChallenge(); });
  getView()->schedule(whileAlive([this](float) { showChampionTimes(); }), 1);
  for (const EventType event :
       {EVT_ARENA_CHALLANGEREFRESH, EVT_ARENA_REFRESHENERY, EVT_ARENA_CHANGEDECLARE, EVT_EMBATTLE_SUCC})
    mapEventListener(event, &ArenaChallengeMediator::refresh);
  mapEventListener(EVT_ARENA_BUYCHALLANGETIME, &ArenaChallengeMediator::onBought);
  mapEventListener(EVT_BAGUSEITEM_SUCC, &ArenaChallengeMediator::onItemUsed);
  mapEventListener(EVT_ARENA_WORSHIP_SUCC, &ArenaChallengeMediator::onWorshipped);
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ArenaChallengeMediator::showTimes);
  mapEventListener(EVT_ARENA_CHALLANGE, &ArenaChallengeMediator::onChallenged);
}

const std::vector<ArenaOppoRecord>& ArenaChallengeMediator::getRivals() const {
  return _arenaSystem->getChallengeRecord().enemyList;
}

int ArenaChallengeMediator::findOwnIndex() const {
  const auto own =
      std::ranges::find_if(getRivals(), [this](const auto& rival) { return _arenaSystem->isOwn(rival.rid); });
  return static_cast<int>(own - getRivals().begin());
}

void ArenaChallengeMediator::refreshView(bool keepOppoPos) {
  refreshChallengeView(keepOppoPos);
  _standing->refreshRankBubble();
  if (!std::exchange(_hasEntered, true)) enter();
}

void ArenaChallengeMediator::refreshChallengeView(bool keepOppoPos) {
  _standing->refreshView();
  showTimes();
  updateEnemies(keepOppoPos);
}

void ArenaChallengeMediator::updateEnemies(bool keepOppoPos) {
  const bool isAsLong = _table->getCellCount() == getRivals().size();
  _table->reloadData(true);
  if (keepOppoPos && isAsLong) return;
  // The player's own cell is to be the third from the right.
  const float shownTo = ArenaRivalCell::kCellWidth * float(std::min(getRivals().size(), size_t(findOwnIndex()) + 3));
  _table->setContentOffset({std::min(0.f, _table->getViewSize().width - shownTo), 0});
}

void ArenaChallengeMediator::enter() {
  _options.runAction();
  Node* bottom = child("bottomnode");
  bottom->runAction(BottomMoveAction(bottom, bottom->getPosition().y));
  for (int index = _table->getFirstIndex(); Node* cell = _table->cellAtIndex(index); ++index)
    ArenaRivalCell::unfold(cell);
  showTimesBubble();
  const auto after = [this](float seconds, auto step) {
    getView()->runAction(act::sequence({act::delay(seconds), act::call(whileAlive(step))}));
  };
  if (_options.showLoseTip)
    after(0.3f, [this] { _bubbles->showLoseTip(findOwnIndex()); });
  else
    _bubbles->readyShowDeclare();
  after(0.45f, [this] {
    if (const Node* cell = _table->cellAtIndex(int(getRivals().size()) - 4))
      setClickEnv(*this, "arena.challenge_btn", cell->child("btn_panel.pkbtn"));
    notifyWaiting(*this, "list_anim_end");
  });
}

void ArenaChallengeMediator::showGetDiamondRewardTip() { _bubbles->showGetDiamondRewardTip(); }

void ArenaChallengeMediator::showTimes() {
  const ArenaChallengeRecord& record = _arenaSystem->getChallengeRecord();
  setText("bottomnode.timelabel", std::to_string(record.challengeTime) + "/" + std::to_string(record.maxChallengeTime));
  child<Text>("bottomnode.timelabel")->setTextColor(record.challengeTime > 0 ? kEnoughColor : kLackingColor);
  child("bottomnode.addbtn")->setVisible(record.challengeTime <= 0);
  const int64_t price = _arenaSystem->getRefreshEnemyCost();
  Text* cost = child<Text>("bottomnode.costnode.costlabel");
  cost->setString(price > 0 ? std::to_string(price) : Strings::get("Arena_Free"));
  cost->setTextColor(_bagSystem->getDiamond() >= price ? Color{255, 255, 255} : kLackingColor);
  child("bottomnode.costnode.costimgnode")->setVisible(price > 0);
  child("bottomnode.backimg")->setVisible(record.challengeTime > 0);
  setText("bottomnode.label_worshipTimes", std::to_string(_arenaSystem->getArena().getWorshipCnt()) + "/" +
                                               std::to_string(_arenaSystem->getWorshipMaxTimes()));
}

void ArenaChallengeMediator::showTimesBubble() {
  Node* bubble = child("bottomnode.backimg.qipaonode");
  bubble->stopAllActions();
  bubble->runAction(act::repeatForever(act::sequence({act::show(), act::delay(3), act::hide(), act::delay(2)})));
}

void ArenaChallengeMediator::fillCell(Node* cell, int index) {
  const ArenaOppoRecord& rival = getRivals()[size_t(index)];
  ArenaRivalCell::fill(cell, *_arenaSystem.get(), rival);
  ui::onTap(
      *this, cell->child("touchpanel"), [this, rid = rival.rid] { _arenaSystem->showPlayer(rid); }, "Se_Click_Open_2");
  updateBtnState(cell->child("btn_panel"), rival);
}

void ArenaChallengeMediator::updateBtnState(Node* buttons, const ArenaOppoRecord& rival) {
  const bool sweepsAll = bool(_systemKeeper->isUnlock("ArenaSweep"));
  const auto offer =
      ArenaRivalCell::findOffer(*_arenaSystem.get(), rival, sweepsAll || _systemKeeper->isUnlock("Arena_Sweep"));
  buttons->child("tip")->setVisible(offer.isOutOfReach);
  buttons->setText("tip.txt",
                   Strings::get("Arean_Text42", {{"rank", ConfigReader::getConfigValue("Arena_ChallengeTop")}}));
  const int64_t left = _arenaSystem->getChallengeTime();
  static_cast<Button*>(buttons->child("wipebtn"))
      ->setTitleText(Strings::get(sweepsAll && left > 0 ? "Arean_Sweep_Text_6" : "STAGE_SWEEP", {{"num", left}}));

  const auto offerButton = [&](const char* name, bool isShown, Callback<void()> onClick, const char* sound = "") {
    buttons->child(name)->setVisible(isShown);
    ui::onTap(*this, buttons->child(name), onClick, sound);
  };
  offerButton(
      "pkbtn", offer.challenge, [=, this] { onClickChallenge(rival); }, "Se_Click_Battle");
  offerButton(
      "challengebtn", offer.sweep, [=, this] { onClickChallenge(rival); }, "Se_Click_Battle");
  offerButton("wipebtn", offer.sweep, [=, this] { onClickWipe(rival); });
  offerButton(
      "teambtn", offer.embattle, [this] { _embattle->tryEnterEmbattle(); }, "Se_Click_Embattle");
  offerButton(
      "worShipBtn", offer.worship, [=, this] { onClickWorship(rival); }, "Se_Click_Worship");
}

void ArenaChallengeMediator::showChampionTimes() {
  if (Node* cell = _table->cellAtIndex(0); cell && !getRivals().empty())
    ArenaRivalCell::showChampionTime(cell, *_arenaSystem.get(), getRivals().front());
}

void ArenaChallengeMediator::onBought() {
  refresh();
  showTimesBubble();
}

void ArenaChallengeMediator::onItemUsed(const Event& event) {
  if (const Value& tip = event.getData()["tip"]) ui::toast(*this, tip.text());
  refresh();
}

void ArenaChallengeMediator::onWorshipped(const Event& event) {
  refresh();
  const auto rival = std::ranges::find(getRivals(), event.getData()["rid"].asText(), &ArenaOppoRecord::rid);
  if (Node* cell = _table->cellAtIndex(int(rival - getRivals().begin())))
    ui::addClip(cell, "worshipgold_mobaijinbi", 10)->removeAtEnd();
}

void ArenaChallengeMediator::onChallenged() {
  getInjector()->getInstance<CustomDataSystem>()->markGameGlanceByTag(GameGlanceType::kArenaChallenge);
  dispatch(Event(EVT_REDPOINT_REFRESH));
  refreshChallengeView(false);
}

void ArenaChallengeMediator::onClickChallenge(const ArenaOppoRecord& rival) {
  if (!_arenaSystem->getArena().isTriple()) return askChallengeMessage(rival);
  _playerInfoSystem->requestPlayerInfo(
      PlayerInfoShowEvn::kArena, rival.rid, _arenaSystem->describeSeason(), whileAlive([=, this](const Value& card) {
        _embattle->tryEnterTripleVersus(card, whileAlive([=, this] { askChallengeMessage(rival); }));
      }));
}

// The rival may be gone, since changing teams on the versus screen loads a new list.
void ArenaChallengeMediator::askChallengeMessage(const ArenaOppoRecord& tapped) {
  // Checked before the player pays for another challenge.
  if (!mayBeginBattle(*this)) return;
  const auto listed = std::ranges::find(getRivals(), tapped.rank, &ArenaOppoRecord::rank);
  if (listed == getRivals().end() || listed->rid != tapped.rid) return ui::toast(*this, "Arena_RivalChanged");
  const int64_t fixedTop = ConfigReader::getConfigValue("Arena_Match_FixedTop").asInt();
  if (tapped.rank <= fixedTop &&
      _arenaSystem->getArena().getCurRank() > ConfigReader::getConfigValue("Arena_ChallengeTop").asInt())
    return ui::toast(*this, "Arean_Text48", Value::map({{"rank", fixedTop}}));
  withChallenge(true, [this, rank = tapped.rank] { _battles->requestChallenge(rank); });
}

void ArenaChallengeMediator::onClickWipe(const ArenaOppoRecord& rival) {
  const Value defender = Value::map({{"avatarId", rival.headId},
                                     {"nickname", rival.nickName},
                                     {"clubname", rival.clubName},
                                     {"frameImg", rival.headFrameId},
                                     {"viplevel", rival.vipLevel},
                                     {"level", rival.level}});
  withChallenge(false, [=, this] {
    qelAudio::play("Se_Click_Fast_Vs");
    _battles->requestArenaWipe(rival.rank, Value::map({{"defenderRankInfo", defender}}));
  });
}

void ArenaChallengeMediator::onClickWorship(const ArenaOppoRecord& rival) {
  if (_arenaSystem->getArena().getWorshipCnt() <= 0) return ui::toast(*this, "Arena_Tips_WorshipNoChance");
  _arenaSystem->requestArenaWorship(rival);
}

void ArenaChallengeMediator::onClickRefreshPlayer() {
  qelAudio::play("Se_Click_Common_2");
  if (_bagSystem->checkCostEnough("IR_Diamond", _arenaSystem->getRefreshEnemyCost(), Shortage::kTip))
    _arenaSystem->requestRefreshPlayer();
}

void ArenaChallengeMediator::withChallenge(bool isBattle, Callback<void()> goOn) {
  if (_arenaSystem->getChallengeTime() > 0) return goOn();
  showBuyChallengeTimesDialog(isBattle, goOn);
}

void ArenaChallengeMediator::showBuyChallengeTimesDialog(bool isBattle, Callback<void()> goOn) {
  const int64_t tickets = _arenaSystem->getTicketCount();
  const Value data = Value::map({{"time", _arenaSystem->getChallengeRecord().buyChallengeTimes},
                                 {"useTicket", tickets > 0},
                                 {"battle", isBattle}});
  const Callback<void()> onPaid = whileAlive([goOn] {
    if (goOn) goOn();
  });
  dispatch(PopupEvent(tickets == 1 ? "ArenaBuyTimeTipView" : "ArenaBuyMultiTimesView", data,
                      whileAlive([=, this](const Value& answer) {
                        if (!isConfirmed(answer)) return;
                        const int64_t count = answer["buyNum"].asInt(1);
                        if (tickets == 0) return _arenaSystem->requestBuyChallengeTimes(count, onPaid);
                        _bagSystem->requestUseItem(ArenaSystem::kTicketId, count, [onPaid](const Value&) { onPaid(); });
                      })));
}
