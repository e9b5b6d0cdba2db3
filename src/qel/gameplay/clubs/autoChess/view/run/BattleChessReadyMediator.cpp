#include "qel/gameplay/clubs/autoChess/view/run/BattleChessReadyMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/autoChess/AutoChessEvents.h"
#include "qel/gameplay/clubs/autoChess/controller/AutoChessSystem.h"
#include "qel/gameplay/clubs/autoChess/view/ChessHelp.h"
#include "qel/gameplay/clubs/autoChess/view/run/ChessHandWidget.h"
#include "qel/gameplay/clubs/autoChess/view/run/ChessShopWidget.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessBondsWidget.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessSlotsWidget.h"
#include "qel/rules/autoChess/ChessRun.h"
#include "qel/utils/LeavingScreen.h"
#include "qel/utils/qelAudio.h"

namespace {

// Frames of the clip "enter_zhanpai", at which the shop and the table have arrived.
constexpr int kShopInFrame = 15, kTableInFrame = 24;
constexpr float kEntranceFramesASecond = 24;

// Returns the layers from the lowest to the highest. "table" holds the slots and the hand.
std::vector<const char*> listLayers(kReadyState state) {
  switch (state) {
    case kReadyState::buyCard: return {"table", "stage", "mask", "shop"};
    case kReadyState::playCard: return {"stage", "shop", "mask", "hand_catcher", "table"};
    default: return {"stage", "shop", "table"};
  }
}

// Moves the node from an offset to its place, while it fades in. It arrives one frame before `endFrame`.
void slideIn(Node* node, Vec2 from, int startFrame, int endFrame) {
  const Vec2 home = node->getPosition();
  const float seconds = static_cast<float>(endFrame - startFrame - 1) / kEntranceFramesASecond;
  node->setPosition(home + from);
  node->setOpacity(0);
  node->runAction(
      act::sequence({act::delay(static_cast<float>(startFrame) / kEntranceFramesASecond),
                     act::spawn({act::easeBackOut(act::moveTo(seconds, home)), act::fadeIn(seconds / 2)})}));
}

}  // namespace

void BattleChessReadyMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  qelAudio::play("Se_Effect_BattleCard_Enter");
  _fight = &_autoChessSystem->getAutoChessFight();
  mapEventListener(EVT_AUTOCHESS_REFRESH, &BattleChessReadyMediator::redraw);
  mapEventListener(EVT_AUTOCHESS_GOFIGHT_SUCC, &BattleChessReadyMediator::onFought);
  bindControls();
  bindTable();
  redraw();
  playEntrance();
}

void BattleChessReadyMediator::resumeWithData(const Value& data) {
  QelAreaViewMediator::resumeWithData(data);
  _shop->showLocks();
}

void BattleChessReadyMediator::bindControls() {
  static constexpr ButtonHandler<BattleChessReadyMediator> kBtnHandlers[] = {
      {"main.mask", &BattleChessReadyMediator::onClickMask},
      {"main.hand_catcher", &BattleChessReadyMediator::onClickMask},
      {"main.stage.btn_back", &BattleChessReadyMediator::onClickBack},
      {"main.table.fight.btn_fight", &BattleChessReadyMediator::onTouchGoFight},
      {"main.table.slots", &BattleChessReadyMediator::onClickFightArea},
  };
  mapButtonHandlers(kBtnHandlers);
  child("main.mask")->setUserValue(kGoesWithBackKey, true);
  ui::onTap(*this, child("main.shop.btn_rank"), [this] { ChessHelp::showRanking(*this, *_autoChessSystem); });
  ui::onTap(*this, child("main.shop.btn_pictures"), [this] { ChessHelp::showPictureRules(*this); });
  ui::onTap(*this, child("main.shop.btn_rule"), [this] { ChessHelp::showGameRules(*this); });
  auto* press = getView()->child<Clip>("main.table.fight.press");
  press->stop();
  press->addEndCallback([press] {
    press->stop();
    press->setVisible(false);
  });
}

void BattleChessReadyMediator::bindTable() {
  const auto maySell = [this](size_t slot) {
    return _state == kReadyState::none && _fight->getSeat().checkSell(slot) == ChessProblem::kNone;
  };
  _slots = bindWidget<ChessSlotsWidget>(
      "main.table.slots", {.catcher = child("main.sell_catcher"), .mayOpen = maySell, .onSell = [this](size_t slot) {
                             _autoChessSystem->sellFightCard(slot + 1);
                           }});
  _bonds = bindWidget<ChessBondsWidget>("main.table.bonds");
  _shop = bindWidget<ChessShopWidget>("main.shop", {.onSelect = [this] { setState(kReadyState::buyCard); }});
  _hand = bindWidget<ChessHandWidget>("main.table.hand", {.cards = &_fight->getSeat().getHandRow(),
                                                          .onFirstSelect = [this] { setState(kReadyState::playCard); },
                                                          .table = child("main.table.slots"),
                                                          .onDrop = bind(&BattleChessReadyMediator::play)});
}

// Lets the shop and the table slide in. Meanwhile no control takes a touch.
void BattleChessReadyMediator::playEntrance() {
  child("main.blocker")->setVisible(true);
  slideIn(child("main.shop.cards"), {0, 70}, 0, kShopInFrame);
  slideIn(child("main.shop.buttons"), {0, 50}, 8, kTableInFrame);
  for (int slot = 1; slot <= static_cast<int>(kChessSlotCount); ++slot)
    slideIn(child(StringFormat("main.table.slots.slot{}", slot)), {-60, 0}, slot, kTableInFrame - 7 + slot);
  for (const char* path : {"main.table.bonds", "main.table.fight", "main.table.hand.txt_empty"})
    slideIn(child(path), {0, -40}, 10, kTableInFrame);

  Clip* entrance = ui::addClip(child("main.blocker"), "enter_zhanpai");
  entrance->addFrameCallback(kTableInFrame, whileAlive([this, entrance] {
                               entrance->stop();
                               entrance->removeFromParent();
                               child("main.blocker")->setVisible(false);
                             }));
}

void BattleChessReadyMediator::redraw() {
  setState(kReadyState::none);
  _bonds->refresh(ChessBonds(_fight->getFightCardList()));
  showHeader();
  _shop->refreshView();
  _slots->refresh(_fight->getSeat());
  _hand->refreshView();
}

void BattleChessReadyMediator::showHeader() {
  const Value& stage = ChessRun::getStage(_fight->getStageId());
  const Ref<AutoChessCard> boss = createAutoChessCardByGold(stage["BossID"].text(), false);
  boss->setPowerVisible(false);
  ui::putInto(child("main.stage.boss"), boss, 0.62f);
  setText("main.stage.txt_boss", Strings::get("AutoChessUI42", {{"boss", getChessHeroName(stage["BossID"].text())}}));
  setText("main.stage.txt_stage", StringFormat("{}/{}", _fight->getStageId(), ChessRun::getStageCount()));
  setText("main.stage.txt_target", Strings::get("Friend_UI11", {{"value", stage["TargetCombat"]}}));
  setText("main.table.money.txt_coins", std::to_string(_fight->getCurrency()));
  setText("main.table.fight.txt_combat", std::to_string(_fight->getCombat()));
  const bool isEnough = _fight->getCombat() >= stage["TargetCombat"].asInt();
  child("main.table.fight.txt_combat")->setColor(Color::hex(isEnough ? 0x8dff9a : 0xff9a8a));
  child("main.table.fight.btn_fight")->setGray(_fight->figthCardCount() == 0);
  child("main.table.fight.loop")->setVisible(_fight->figthCardCount() > 0);
}

void BattleChessReadyMediator::setState(kReadyState state) {
  _state = state;
  int zOrder = 0;
  for (const char* layer : listLayers(state)) child("main")->child(layer)->setZOrder(++zOrder);
  const bool isPlaying = state == kReadyState::playCard;
  child("main.mask")->setVisible(state != kReadyState::none);
  for (const char* path : {"main.hand_catcher", "main.table.txt_play"}) child(path)->setVisible(isPlaying);
  for (const char* path : {"main.table.money", "main.table.fight"}) child(path)->setVisible(!isPlaying);
}

void BattleChessReadyMediator::onClickBack() {
  qelAudio::play("Se_Click_Close_1");
  dismiss();
}

void BattleChessReadyMediator::onClickMask() {
  if (_state == kReadyState::playCard) _hand->refreshView();
  _shop->clearSelection();
  setState(kReadyState::none);
}

void BattleChessReadyMediator::onClickFightArea() {
  if (_state == kReadyState::playCard) play(*_hand->getSelected());
}

void BattleChessReadyMediator::play(size_t handCard) {
  if (_fight->figthCardCount() == kChessSlotCount) return ui::toast(*this, "AutoChessTips_14");
  qelAudio::play("Se_Click_BattleCard_Set");
  _autoChessSystem->joinFightCard(handCard);
}

void BattleChessReadyMediator::onTouchGoFight(Node*, TouchEventType type) {
  if (type == TouchEventType::kEnded) return onClickGoFight();
  if (type != TouchEventType::kBegan || _fight->figthCardCount() == 0) return;
  auto* press = getView()->child<Clip>("main.table.fight.press");
  press->setVisible(true);
  press->playFrom(1);
}

void BattleChessReadyMediator::onClickGoFight() {
  if (_fight->figthCardCount() == 0) return ui::toast(*this, "AutoChessTips_15");
  qelAudio::play("Se_Click_Battle");
  if (_fight->getCombat() >= ChessRun::getStage(_fight->getStageId())["TargetCombat"].asInt()) return goFight();
  ui::ask(*this, {"AutoChessUI87", Strings::get("AutoChessUI86"), "AutoChessUI88", "AutoChessUI89"},
          [this] { goFight(); });
}

void BattleChessReadyMediator::goFight() {
  _autoChessSystem->goFight(_fight->getStageId(), _fight->getCombat(), listFieldedCards(_fight->getFightCardList()));
}

// Closes the screen if the run has ended, by a lost fight or with the last stage. Otherwise it stays open beneath the
// fight.
void BattleChessReadyMediator::onFought(const Event& event) {
  const Value& fight = event.getData();
  if (fight["serverData"]["win"] == 0 || fight["stageId"] == ChessRun::getStageCount()) dismiss();
}
