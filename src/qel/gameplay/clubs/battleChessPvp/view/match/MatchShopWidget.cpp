#include "qel/gameplay/clubs/battleChessPvp/view/match/MatchShopWidget.h"

#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessShopButtonsWidget.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessRTPVPController.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr size_t kMatchOfferPlaces = 6;

}  // namespace

void MatchShopWidget::userInject() {
  const ChessSeat& seat = _controller->getTable().seat;
  _buttons = bindWidget<ChessShopButtonsWidget>("buttons",
                                                {.seat = &seat,
                                                 .onLevelUp = [this] { _controller->levelUpShop(); },
                                                 .onRefresh = [this] { _controller->refreshShop(); },
                                                 .onLock = [this, &seat] { _controller->lockShop(!seat.isLocked()); }});
  for (size_t place = 0; place < kMatchOfferPlaces; ++place) {
    getOffer(place)->setText("btn_buy.txt_price", std::to_string(ChessPrices::get().card));
    ui::onTap(*this, getOffer(place)->child("btn_buy"), [this, place] { onClickBuy(place); });
  }
}

Node* MatchShopWidget::getOffer(size_t place) { return child(StringFormat("offer{}", place + 1)); }

void MatchShopWidget::refreshView() {
  const ChessSeat& seat = _controller->getTable().seat;
  const bool hasChanged = std::exchange(_shown, seat.getShopRow()) != seat.getShopRow();
  _buttons->refreshView();
  for (size_t place = 0; place < kMatchOfferPlaces; ++place) {
    Node* offer = getOffer(place);
    const std::optional<size_t> index = _shown.at(place);
    offer->setVisible(index.has_value());
    if (!index) continue;
    offer->child("lock")->setVisible(seat.isLocked());
    offer->child("btn_buy")->setGray(seat.checkBuy(*index) != ChessProblem::kNone);
    if (hasChanged) ui::putInto(offer->child("card"), createChessFace(_shown.cards[*index]), 0.65f);
  }
}

void MatchShopWidget::onClickBuy(size_t place) {
  const std::optional<size_t> index = _shown.at(place);
  if (!index || !tellChessProblem(*this, _controller->getTable().seat.checkBuy(*index))) return;
  qelAudio::play("Se_Click_BattleCard_Buy");
  _controller->buy(*index);
}
