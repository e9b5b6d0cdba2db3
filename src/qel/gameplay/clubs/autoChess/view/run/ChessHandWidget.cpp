#include "qel/gameplay/clubs/autoChess/view/run/ChessHandWidget.h"

#include <algorithm>
#include <cmath>

#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kHandScale = 0.65f, kSelectedHandScale = 0.68f, kLeastSlide = 5;

}  // namespace

ChessHandWidget::ChessHandWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {
  _list = LuaTableView::placeOn(
      child("list"), {.cellNumFunc = [this] { return _options.cards->countPlaces(); },
                      .cellTemplate = Ref<Node>(child("clone_cell")),
                      .fillCell = [this](Node* cell, int index) { fillCell(cell, static_cast<size_t>(index)); },
                      .didScroll = [this] { closeItemTip(); },
                      .direction = ScrollDirection::kHorizontal});
  _list->setTouchEnabled(false);
}

void ChessHandWidget::refreshView() {
  _selected.reset();
  if (_dragged) std::exchange(_dragged, nullptr)->removeFromParent();
  _list->reloadData(true);
  showSomeCard();
  child("txt_empty")->setVisible(_options.cards->cards.empty());
}

// If all cards in sight have been played, scrolls to the others, since the player can't.
void ChessHandWidget::showSomeCard() {
  if (_options.cards->cards.empty()) return;
  for (int place = _list->getFirstIndex(); _list->cellAtIndex(place); ++place)
    if (_options.cards->at(static_cast<size_t>(place))) return;
  _list->scrollToCell(static_cast<int>(_options.cards->findPlace(0)), 0);
}

void ChessHandWidget::fillCell(Node* cell, size_t place) {
  const std::optional<size_t> index = _options.cards->at(place);
  cell->child("place")->setVisible(index.has_value());
  if (!index) return;
  const size_t position = *index + 1;
  ui::putInto(cell->child("place.card"), createChessFace(_options.cards->cards[*index]));
  cell->child("place")->setSwallowTouches(true);
  cell->child("place")->addTouchEventListener(
      whileAlive([this, position](Node* card, TouchEventType type) { onTouchCard(card, type, position); }));
  showSelection(cell, position);
}

void ChessHandWidget::showSelection(Node* cell, size_t position) const {
  cell->child("place.chosen")->setVisible(position == _selected);
  cell->child("place")->setScale(position == _selected ? kSelectedHandScale : kHandScale);
}

void ChessHandWidget::onTouchCard(Node* card, TouchEventType type, size_t position) {
  if (type == TouchEventType::kMoved) {
    _travel = std::max(_travel, std::abs(card->getTouchMovePosition().y - card->getTouchBeganPosition().y));
    if (_travel >= kLeastSlide) drag(card, position);
    return;
  }
  const bool isTap = std::exchange(_travel, 0) < kLeastSlide;
  if (_dragged)
    drop(card, position);
  else if (isTap && type == TouchEventType::kEnded && position != _selected)
    select(position);
}

void ChessHandWidget::drag(Node* card, size_t position) {
  constexpr float kLeftBehind = 90;
  Node* screen = getMediator()->getView();
  if (!_dragged) {
    _dragged = createChessFace(_options.cards->cards[position - 1]);
    _dragged->setScale(kSelectedHandScale);
    screen->addChild(_dragged, 100);
    card->setOpacity(kLeftBehind);
    qelAudio::play("Se_Click_BattleCard_Pick");
  }
  _dragged->setPosition(screen->convertToNodeSpace(card->getTouchMovePosition()));
}

void ChessHandWidget::drop(Node* card, size_t position) {
  std::exchange(_dragged, nullptr)->removeFromParent();
  card->setOpacity(255);
  if (_options.table->getWorldBox().contains(card->getTouchMovePosition())) _options.onDrop(position);
}

void ChessHandWidget::select(size_t position) {
  qelAudio::play("Se_Click_Pick_Card");
  qelAudio::play("Se_Click_BattleCard_Pick");
  if (!std::exchange(_selected, position)) {
    moveIntoView(position);
    _options.onFirstSelect();
  }
  for (int place = _list->getFirstIndex(); Node* cell = _list->cellAtIndex(place); ++place)
    if (const std::optional<size_t> index = _options.cards->at(static_cast<size_t>(place)))
      showSelection(cell, *index + 1);
}

// Scrolls so that two more cards are visible to the right of the selected one. So the player can reach all cards of a
// long hand.
void ChessHandWidget::moveIntoView(size_t position) {
  const float cellWidth = child("clone_cell")->getWidth();
  const auto count = static_cast<float>(_options.cards->countPlaces());
  const auto place = static_cast<float>(_options.cards->findPlace(position - 1));
  const float atEnd = std::min(0.f, _list->getViewSize().width - count * cellWidth);
  _list->setContentOffset({std::clamp(atEnd + cellWidth * (count - place - 3), atEnd, 0.f), 0});
}

void ChessHandWidget::closeItemTip() {
  if (Node* tip = getMediator() ? getMediator()->getView()->getChildByTag(ItemTipsViewTag) : nullptr)
    tip->removeFromParent();
}
