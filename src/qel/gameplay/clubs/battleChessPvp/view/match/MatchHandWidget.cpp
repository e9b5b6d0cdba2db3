#include "qel/gameplay/clubs/battleChessPvp/view/match/MatchHandWidget.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessRTPVPController.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"

MatchHandWidget::MatchHandWidget(Node* node, const Options&) : BaseWidget(node) {
  _list = LuaTableView::placeOn(
      child("list"), {.cellNumFunc = [this] { return _shown.countPlaces(); },
                      .cellTemplate = Ref<Node>(child("clone_cell")),
                      .fillCell = [this](Node* cell, int index) { fillCell(cell, static_cast<size_t>(index)); },
                      .direction = ScrollDirection::kHorizontal});
}

void MatchHandWidget::refreshView() {
  const ChessRow& hand = _controller->getTable().seat.getHandRow();
  child("txt_empty")->setVisible(hand.cards.empty());
  if (std::exchange(_shown, hand) == hand) return;
  _list->reloadData(true);
  if (Node* first = _list->cellAtIndex(static_cast<int>(hand.findPlace(0))))
    setClickEnv(*this, "battleChessPvp.handCard", first->child("card"));
}

void MatchHandWidget::fillCell(Node* cell, size_t place) {
  const std::optional<size_t> card = _shown.at(place);
  for (const Ref<Node>& part : cell->getChildren()) part->setVisible(card.has_value());
  if (!card) return;
  const size_t index = *card;
  ui::putInto(cell->child("card"), createChessFace(_shown.cards[index]), 0.65f);
  onChessTap(*this, cell->child("card"), [this, index] { onClickCard(index); });
  cell->setText("btn_sell.txt_amount", std::to_string(ChessPrices::get().sale));
  ui::onTap(*this, cell->child("btn_sell"),
            [this, index] { _controller->sell(BattleChessPvpCardState::kIdle, index); });
  cell->child("btn_sell")->setSwallowTouches(true);
}

void MatchHandWidget::onClickCard(size_t index) {
  if (!tellChessProblem(*this, _controller->getTable().seat.checkField(index))) return;
  qelAudio::play("Se_Click_BattleCard_Set");
  _controller->field(index);
}
