/*
 * Shows hero ids as a horizontal table whose cells are filled on demand. The widget keeps just the
 * ids; `fillCell` asks `findHero` and `isFielded` for the current state, so after a change of
 * state `updateView` is enough, while a change of ids needs `updateHeroList`. Touches go out
 * through `onTouch` with the hero's id, and the owner decides what they mean.
 */
#include "qel/gameplay/heroes/team/view/TeamHeroListWidget.h"

#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/ShortNumber.h"

class TeamHeroListWidget::Strip : public LuaTableView {
 public:
  using LuaTableView::LuaTableView;
  bool mayScroll = true;

 protected:
  // With `mayScroll` off, only moves are held back. Other touch events still reach the table, so
  // it sees a touch begin and end.
  bool followTouch(TouchEventType type, Vec2 worldPoint) override {
    return (mayScroll || type != TouchEventType::kMoved) && LuaTableView::followTouch(type, worldPoint);
  }
};

void TeamHeroListWidget::userInject() {
  auto strip =
      make<Strip>(getView()->getContentSize(), TableSource{.cellNumFunc = [this] { return _heroIds.size(); },
                                                           .cellTemplate = Layouts::load("asset/ui/embattle/hero_cell"),
                                                           .fillCell = bind(&TeamHeroListWidget::fillCell),
                                                           .didScroll = _options.didScroll,
                                                           .direction = ScrollDirection::kHorizontal,
                                                           .gap = _options.gap});
  strip->setName("list");
  getView()->addChild(strip);
  _strip = strip.get();
}

void TeamHeroListWidget::updateHeroList(std::vector<std::string> heroIds) {
  // Compared before the move below, which overwrites the old ids.
  const bool isSameList = heroIds == _heroIds;
  _heroIds = std::move(heroIds);
  _strip->reloadData(isSameList);
}

void TeamHeroListWidget::updateView() {
  // Walks from the first cell in sight and stops at the first index that has no cell.
  for (int index = _strip->getFirstIndex(); Node* cell = _strip->cellAtIndex(index); ++index) fillCell(cell, index);
}

void TeamHeroListWidget::setTableViewEnable(bool isEnabled) { _strip->mayScroll = isEnabled; }

LuaTableView* TeamHeroListWidget::getTableView() const { return _strip; }

// The strip took its size from the view when it was made, so both must change together.
// `isLongerThanItsPlace` measures against the strip's width.
void TeamHeroListWidget::setWidth(float width) {
  getView()->setContentSize({width, getView()->getHeight()});
  _strip->setContentSize(getView()->getContentSize());
}

bool TeamHeroListWidget::isLongerThanItsPlace() const {
  return _strip->getInnerContainerSize().width > _strip->getWidth();
}

// A cell may have shown another hero before, so each part is set both ways, on or off. The icon is
// made once per cell and refreshed only if its info differs.
void TeamHeroListWidget::fillCell(Node* cell, int index) {
  const EmbattleHero* hero = _options.findHero(_heroIds[static_cast<size_t>(index)]);
  if (!hero) return;
  Node* place = cell->child("icon");
  if (place->getChildren().empty()) place->addChild(IconFactory::createHeroIcon(hero->icon));
  auto& icon = static_cast<IconWidget&>(*place->getChildren().front());
  if (icon.getInfo() != hero->icon) icon.refresh(hero->icon);
  const bool isFielded = _options.isFielded(hero->id);
  icon.setMaskVisible(isFielded);
  icon.setGray(!hero->refusal.empty());

  // A hero's own mark wins over the label for lent heroes.
  const std::string mark = hero->mark.empty() && hero->isLent ? Strings::get("Team_Lent") : hero->mark;
  cell->setName(hero->id);
  cell->child("fielded")->setVisible(isFielded);
  cell->child("recommended")->setVisible(hero->isRecommended);
  cell->child("mark")->setVisible(!mark.empty());
  cell->setText("mark.txt", mark);
  cell->child<Text>("mark.txt")->setTextColor(hero->markColor);
  cell->child("health")->setVisible(hero->healthShare.has_value());
  // A share of 0.4 fills 40 percent. Without a share the bar is hidden, and the combat number
  // shows in its place.
  cell->child<Bar>("health.bar")->setPercent(hero->healthShare.value_or(1) * 100);
  cell->child("txt_combat")->setVisible(!hero->healthShare);
  cell->setText("txt_combat", FormatNumberToKMB(hero->combat));
  // The listener copies the id, so it doesn't depend on `hero` staying valid.
  cell->addTouchEventListener(whileAlive(
      [this, heroId = hero->id](Node* sender, TouchEventType type) { _options.onTouch(heroId, sender, type); }));
}
