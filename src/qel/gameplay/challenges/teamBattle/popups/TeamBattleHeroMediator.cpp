#include "qel/gameplay/challenges/teamBattle/popups/TeamBattleHeroMediator.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconGridWidget.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/teamBattle/controller/TeamBattleSystem.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattle.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/strength/Strength.h"

void TeamBattleHeroMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _isLending = data.isOn();
  bindFrame(Strings::get(_isLending ? "TeamBattle_LendTitle" : "TeamBattle_OwnTitle"));
  bindWidget<TwoLevelMainButton>("main.btn_choose", {.text = Strings::get("TeamBattle_Choose"),
                                                     .onClick = bind(&TeamBattleHeroMediator::onClickChoose)});
  const HeroLookups& heroes = *_heroLookups;
  _heroIds = _developSystem->getPlayer()->getStrength().getHeroIdsByCombat();
  // The hero chosen before comes first.
  const std::string current =
      _isLending ? heroes.getAssistHeroId()
                 : _teamBattleSystem->getTeamBattle().getHeroIdByRid(_developSystem->getPlayer()->getRid());
  std::ranges::stable_partition(_heroIds, [&](const std::string& id) { return id == current; });
  Value icons = Value::list();
  for (const std::string& id : _heroIds) icons.add(heroes.getHeroById(id)->getIconInfo());
  auto* grid = bindWidget<IconGridWidget>(
      "main.grid", {.columns = 6,
                    .creater = [](const Value& hero, auto&&...) { return IconFactory::createHeroIcon(hero); },
                    .onSelect = bind(&TeamBattleHeroMediator::showHero)});
  grid->refresh(icons);
  grid->select(0);
}

void TeamBattleHeroMediator::showHero(int index) {
  _chosenId = _heroIds.at(static_cast<size_t>(index));
  const Hero& hero = *_heroLookups->getHeroById(_chosenId);
  setText("main.txt_name", HeroArt::getHeroName(_chosenId, hero.getQuality()).name);
  setText("main.txt_combat", Strings::get("TeamBattle_Combat", {{"combat", hero.getCombatWithoutPos()}}));
  child<Image>("main.role")->setPicture(GameStyle::getHeroTypePicName(hero.getConfig()["Type"].text()));
}

void TeamBattleHeroMediator::onClickChoose() {
  const TeamBattle& model = _teamBattleSystem->getTeamBattle();
  if (_isLending)
    _teamBattleSystem->requestAssisttHero(_chosenId);
  else if (!model.checkHeroOnteam(_chosenId))
    _teamBattleSystem->requestSelectHero(_chosenId);
  else if (_chosenId != model.getHeroIdByRid(_developSystem->getPlayer()->getRid()))
    return ui::toast(*this, "TeamBattle_Tip2");
  close();
}
