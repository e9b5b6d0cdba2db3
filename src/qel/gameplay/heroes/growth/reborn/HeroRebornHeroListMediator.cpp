#include "qel/gameplay/heroes/growth/reborn/HeroRebornHeroListMediator.h"

#include <algorithm>

#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"

void HeroRebornHeroListMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("TeamBattle_UI49"));
  for (const Hero* hero : listHeroes(data)) _heroIds.push_back(hero->getId());
  LuaTableView::placeOn(child("main.list"), {.cellNumFunc = [this] { return (_heroIds.size() + 1) / 2; },
                                             .cellTemplate = child("clone_row"),
                                             .fillCell = [this](Node* row, int index) { fillRow(row, index); }})
      ->reloadData();
}

std::vector<const Hero*> HeroRebornHeroListMediator::listHeroes(const Value& data) const {
  std::vector<const Hero*> heroes;
  for (const auto& [id, hero] : _heroLookups->getHeros())
    if (id != data["selectHeroId"].text()) heroes.push_back(hero.get());
  std::ranges::stable_sort(heroes, std::greater<>(), [](const Hero* hero) {
    return std::pair(hero->getBattlePos() != 0, hero->getCombatWithoutPos());
  });
  return heroes;
}

void HeroRebornHeroListMediator::fillRow(Node* row, int index) {
  row->removeAllChildren();
  for (size_t column = 0, place = 2 * static_cast<size_t>(index); column < 2 && place < _heroIds.size();
       ++column, ++place) {
    const Hero* hero = _heroLookups->getHeroById(_heroIds[place]);
    if (!hero) continue;
    Ref<Node> cell = ui::copyOf(child("cell"), hero->getId());
    cell->setPosition(column == 0 ? 0 : row->getWidth() - cell->getWidth(), 0);
    row->addChild(cell);
    fillCell(cell.get(), *hero);
  }
}

void HeroRebornHeroListMediator::fillCell(Node* cell, const Hero& hero) {
  ui::putInto(cell->child("icon"), IconFactory::createHeroIcon(hero.getIconInfo(), {.hideType = true}), 0.85f);
  cell->child("fielded")->setVisible(hero.getBattlePos() > 0);
  cell->child<Image>("type")->setPicture(GameStyle::getHeroTypePicName(hero.getConfig()["Type"].text()));
  const HeroArt::HeroName name = HeroArt::getHeroName(hero.getId(), hero.getQuality());
  cell->setText("txt_name", name.name);
  GameStyle::setQualityTextEffect(cell->child("txt_name"), name.colorIndex);
  ui::putInto(cell->child("rarity"), IconFactory::createRareIcon(hero.getRareity()), 0.6f);
  cell->setText("txt_combat", Strings::get("TeamBattle_UI50", {{"combat", hero.getCombatWithoutPos()}}));
  ui::onTap(*this, cell->child("button"), [this, id = hero.getId()] { close(Value::map({{"heroId", id}})); });
}
