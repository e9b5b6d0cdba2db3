#include "qel/gameplay/clubs/autoChess/view/table/CardGridWidget.h"

#include <cmath>

#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/LuaTableView.h"

CardGridWidget::CardGridWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {
  const auto columns = static_cast<size_t>(_options.columns);
  _table = LuaTableView::placeOn(node,
                                 {.cellNumFunc = [this, columns] { return (_options.count() + columns - 1) / columns; },
                                  .cellTemplate = makeRow(),
                                  .fillCell = [this](Node* row, int index) { fillRow(row, index); }});
}

Ref<Node> CardGridWidget::makeRow() const {
  const auto row = make<Node>();
  row->setContentSize({getView()->getWidth(), _options.rowHeight});
  row->setCascade(true);
  const float columnWidth = row->getWidth() / static_cast<float>(_options.columns);
  for (int column = 0; column < _options.columns; ++column) {
    const Ref<Node> place = Layouts::load("asset/ui/autoChess/card_place");
    place->setName(StringFormat("card{}", column + 1));
    place->setScale(_options.cardScale);
    place->setPosition((static_cast<float>(column) + 0.5f) * columnWidth, _options.rowHeight / 2);
    row->addChild(place);
  }
  return row;
}

void CardGridWidget::fillRow(Node* row, int rowIndex) {
  int index = rowIndex * _options.columns;
  for (const Ref<Node>& place : row->getChildren()) {
    place->setTag(index);
    place->setVisible(index < static_cast<int>(_options.count()));
    if (place->isVisible()) {
      ui::putInto(place->child("card"), _options.makeCard(index));
      place->child("chosen")->setVisible(_options.isChosen && _options.isChosen(index));
      place->addTouchEventListener(bind(&CardGridWidget::onTouchCard));
    }
    ++index;
  }
}

void CardGridWidget::onTouchCard(Node* place, TouchEventType type) {
  if (type != TouchEventType::kEnded) return;
  const Vec2 travel = place->getTouchEndPosition() - place->getTouchBeganPosition();
  if (_options.dragDistance == 0 || std::max(std::abs(travel.x), std::abs(travel.y)) < _options.dragDistance)
    _options.onTap(place->getTag());
}

void CardGridWidget::reload(bool keepsOffset) { _table->reloadData(keepsOffset); }

void CardGridWidget::showChosen() {
  for (int rowIndex = _table->getFirstIndex(); Node* row = _table->cellAtIndex(rowIndex); ++rowIndex)
    for (const Ref<Node>& place : row->getChildren())
      place->child("chosen")->setVisible(place->isVisible() && _options.isChosen(place->getTag()));
}
