#include "qel/gameplay/clubs/autoChess/view/run/ChessShopWidget.h"

#include "engine/anim/Clip.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/autoChess/AutoChessEvents.h"
#include "qel/gameplay/clubs/autoChess/controller/AutoChessSystem.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessShopButtonsWidget.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr size_t kMostOffers = 6;
constexpr float kOfferScale = 0.65f, kSelectedOfferScale = 1.1f;
// For one to six cards, the numbers of the layout's positions from left to right. The layout numbers them from the
// middle outwards.
constexpr int kOfferOrders[kMostOffers][kMostOffers] = {{1},          {1, 2},          {2, 1, 3},
                                                        {3, 1, 2, 4}, {4, 2, 1, 3, 5}, {5, 3, 1, 2, 4, 6}};

}  // namespace

void ChessShopWidget::userInject() {
  const AutoChessFight& fight = _autoChessSystem->getAutoChessFight();
  _buttons = bindWidget<ChessShopButtonsWidget>(
      "buttons", {.seat = &fight.getSeat(),
                  .onLevelUp = [this] { _autoChessSystem->levelupShop(); },
                  .onRefresh = [this] { _autoChessSystem->refreshShop(); },
                  .onLock = [this, &fight] { _autoChessSystem->lockShop(fight.getIsLock()); }});
  for (const char* layout : {"cards.odd", "cards.even"})
    for (const Ref<Node>& position : child(layout)->getChildren()) addLock(_positions.emplace_back(position.get()));
  mapEventListener(EVT_AUTOCHESS_READYLOCK_SUCC, &ChessShopWidget::onLockChanged);
}

void ChessShopWidget::addLock(Node* position) {
  Clip* lock = ui::addClip(position, "lock_zhanpai");
  lock->addEndCallback([lock] {
    lock->stop();
    lock->setVisible(false);
  });
}

void ChessShopWidget::refreshView() {
  clearSelection();
  _buttons->refreshView();
  showLocks();
  showCards();
}

void ChessShopWidget::showCards() {
  const ChessRow& shop = _autoChessSystem->getAutoChessFight().getSeat().getShopRow();
  const size_t count = std::min(shop.countPlaces(), kMostOffers);
  const bool isOdd = count % 2 == 1;
  child("cards.odd")->setVisible(isOdd);
  child("cards.even")->setVisible(!isOdd);
  for (Node* position : _positions) position->setVisible(false);
  for (size_t i = 0; i < count; ++i) {
    const std::optional<size_t> index = shop.at(i);
    if (!index) continue;
    Node* position = child(StringFormat("cards.{}.pos{}", isOdd ? "odd" : "even", kOfferOrders[count - 1][i]));
    position->setVisible(true);
    const Ref<Node> face = createChessFace(shop.cards[*index]);
    ui::putInto(position->child("card"), face, kOfferScale);
    face->setSwallowTouches(true);
    onChessTap(*this, face.get(), [this, position, index] { select(position, *index + 1); });
  }
}

void ChessShopWidget::select(Node* position, size_t shopIndex) {
  qelAudio::play("Se_Click_Common_Selected");
  _options.onSelect();
  clearSelection();
  position->child("chosen")->setVisible(true);
  position->setScale(kSelectedOfferScale);
  position->setZOrder(1);
  const Ref<Node> panel = Layouts::load("asset/ui/autoChess/buy_panel");
  panel->setText("btn_buy.txt_price", std::to_string(ChessPrices::get().card));
  panel->setText("txt_coins",
                 Strings::get("AutoChessUI39") + std::to_string(_autoChessSystem->getAutoChessFight().getCurrency()));
  ui::onTap(*this, panel->child("btn_buy"), [this, shopIndex] { onClickBuy(shopIndex); });
  position->addChild(panel);
}

void ChessShopWidget::clearSelection() {
  for (Node* position : _positions) {
    position->child("chosen")->setVisible(false);
    position->setScale(1);
    position->setZOrder(0);
    if (Node* panel = position->child("buy_panel")) panel->removeFromParent();
  }
}

void ChessShopWidget::onClickBuy(size_t shopIndex) {
  if (_autoChessSystem->getAutoChessFight().getSeat().checkBuy(shopIndex - 1) == ChessProblem::kTooFewCoins)
    return ui::toast(*this, "AutoChessTips_4");
  qelAudio::play("Se_Click_BattleCard_Buy");
  _autoChessSystem->buyFightCard(shopIndex);
}

void ChessShopWidget::showLocks() {
  for (Node* position : _positions) {
    auto* lock = position->child<Clip>("lock_zhanpai");
    lock->stopAt(1);
    lock->setVisible(_autoChessSystem->getAutoChessFight().getIsLock());
  }
}

void ChessShopWidget::onLockChanged(const Event& event) {
  for (Node* position : _positions) {
    auto* lock = position->child<Clip>("lock_zhanpai");
    lock->setVisible(true);
    if (event.getData()["lock"] == 0)
      lock->stopAt(1);
    else
      lock->playFrom(1);
  }
  _buttons->refreshView();
}
