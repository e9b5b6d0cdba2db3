/*
 * Keeps a sorted copy of all hero ids and draws them through a table that reuses its cells. The
 * table asks for the count and calls fillCell() for a cell, while refreshView() runs the same
 * filling over the cells already on show. An index is therefore valid only for the current
 * _heroIds, which reorder() replaces together with a reload of the table.
 */
#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenHeroList.h"

#include <algorithm>

#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/controller/StrengthenOrder.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"

void StrengthenHeroList::userInject() {
  _table = LuaTableView::placeOn(getView(), {.cellNumFunc = [this] { return _heroIds.size(); },
                                             .cellTemplate = Layouts::load("asset/ui/strengthen/hero_cell"),
                                             .fillCell = bind(&StrengthenHeroList::fillCell)});
}

void StrengthenHeroList::reorder() {
  _order->clearIdsInStreng();
  _heroIds = _order->getTotalHeroIdsInStrengthen();
  _table->reloadData();
}

void StrengthenHeroList::select(const std::string& heroId) {
  _selectedId = heroId;
  refreshView();
}

void StrengthenHeroList::refreshView() {
  // Starts at the first cell on show and stops at the first index without one, so heroes out of
  // sight cost nothing. They are filled when they scroll in.
  for (int index = _table->getFirstIndex(); Node* cell = _table->cellAtIndex(index); ++index) fillCell(cell, index);
}

int StrengthenHeroList::findIndex(std::string_view heroId) const {
  const auto found = std::ranges::find(_heroIds, heroId);
  return found == _heroIds.end() ? -1 : static_cast<int>(found - _heroIds.begin());
}

Node* StrengthenHeroList::getCell(std::string_view heroId) const { return _table->cellAtIndex(findIndex(heroId)); }

void StrengthenHeroList::bringIntoSight(std::string_view heroId) {
  const int index = findIndex(heroId);
  const Node* cell = getCell(heroId);
  const Rect sight = getView()->getWorldBox();
  // A cell that is wholly in view stays where it is, so the list doesn't jump. The margin of 1
  // forgives rounding in the world boxes.
  if (index < 0 || (cell && cell->getWorldBox().y >= sight.y - 1 && cell->getWorldBox().top() <= sight.top() + 1))
    return;
  // Aims two cells earlier to leave some heroes before the wanted one: index 7 scrolls to 5, while
  // index 1 is held at 0.
  _table->scrollToCell(std::max(0, index - 2));
}

void StrengthenHeroList::fillCell(Node* cell, int index) {
  const std::string& id = _heroIds[static_cast<size_t>(index)];
  const Hero* hero = _heroLookups->getHeroById(id);
  const Value info = hero ? hero->getIconInfo() : Value::map({{"id", id}});
  static constexpr IconStyle kHeadStyle{.hideType = true, .hiddenSchool = true};
  Node* place = cell->child("icon");
  // The icon is built once per cell and later only refreshed. The cast below relies on it being
  // the first child of this node.
  if (place->getChildren().empty()) place->addChild(IconFactory::createHeroIcon(info, kHeadStyle));
  auto& icon = static_cast<IconWidget&>(*place->getChildren().front());
  if (icon.getInfo() != info) icon.refresh(info, kHeadStyle);
  icon.setMaskVisible(!hero);

  cell->setName(id);
  cell->child("chosen")->setVisible(id == _selectedId);
  cell->child("fielded")->setVisible(hero && hero->getBattlePos() > 0);
  cell->child("red_point")->setVisible(_redPoints->getRedPointByHeroId(id));
  cell->child("fragments")->setVisible(!hero);
  if (!hero)
    HeroParts::showProgress(cell->child("fragments"), _heroLookups->getHeroDebrisCount(id),
                            _heroLookups->getComposeHeroFragCount(id));
  // The id is captured by value, because the cell may later serve another hero and reorder()
  // replaces the strings in _heroIds.
  ui::onTap(*this, cell, [this, id] { _options.onSelect(id); });
}
