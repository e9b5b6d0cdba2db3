#include "qel/gameplay/heroes/hero/view/widgets/HeroShowWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroProfiles.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"

HeroShowWidget::HeroShowWidget(Node* node, const Options&) : BaseWidget(node) {
  GameStyle::dressWithLayout(node, "asset/ui/strengthen/hero_show");
}

void HeroShowWidget::userInject() {
  static constexpr ButtonHandler<HeroShowWidget> kBtnHandlers[] = {{"touch", &HeroShowWidget::playNextMove}};
  mapButtonHandlers(kBtnHandlers);
}

void HeroShowWidget::showHero(const std::string& heroId) {
  const HeroBasicData hero = _heroProfiles->getHeroBasicData(heroId, GameEnvType::kNormal, true);
  const Value& config = _heroProfiles->getHeroProById(heroId)->getConfig();
  const Hero* owned = _heroProfiles->getHeroById(heroId);
  const HeroArt::HeroName name = HeroArt::getHeroName(heroId, hero.quality);
  setText("plate.txt_name", name.name);
  child<Text>("plate.txt_name")->setTextColor(name.color);
  setText("plate.txt_school",
          Strings::get("Strengthen_SchoolAndSect", {{"school", HeroArt::getHeroSchoolShortName(heroId)},
                                                    {"sect", Strings::get(config["SectType"].text())}}));
  child<Image>("plate.type")->setPicture(GameStyle::getHeroTypePicName(config["Type"].text()));
  GameStyle::loadHeroSchoolPic(child<Image>("plate.school"), config["School"].text(), {26, 26});
  ui::putInto(child("plate.rarity"), IconFactory::createRareIcon(hero.rare), 0.8f);
  ui::putInto(child("queen"), HeroArt::isQueen(heroId) ? HeroArt::createHeroQueenMark() : nullptr, 0.8f);
  HeroParts::showStars(child("stars"), hero.star, hero.innerAttrPage, hero.innerAttrFull);
  setLevel(std::max(1, hero.level));
  setCombat(owned ? owned->getCombatWithoutPos() : config["BasicPower"].asInt());

  const bool isOther = std::exchange(_heroId, heroId) != heroId;
  if (isOther || hero.modelId != _modelId) showFigure(hero.modelId, hero.rare);
  if (_figure) _figure->setBrightness(owned ? 1 : 0.6f);
}

void HeroShowWidget::showFigure(const std::string& modelId, int rarity) {
  _modelId = modelId;
  _nextMove = 0;
  child("light")->setColor(GameStyle::stringToColor(GameStyle::getHeroRareColor(rarity)));
  Node* stand = child("stand");
  stand->removeAllChildren();
  HeroArt::createHeroOrQueenCircle(stand, _heroId, false, -20, 0, 0);
  _figure = RoleFactory::createRoleBehavioralAnim(modelId);
  if (!_figure) return;
  _figure->setScale(1.4f);
  stand->addChild(_figure, -15);
}

void HeroShowWidget::playNextMove() {
  const std::vector<std::string> moves = _heroProfiles->getShowSkillAnimPath(_heroId);
  if (_figure && !moves.empty()) _figure->runAction(moves[_nextMove++ % moves.size()]);
}

void HeroShowWidget::setLevel(int level) {
  setText("numbers.txt_level", Strings::get("Strenghten_Text78", {{"level", level}}));
}

void HeroShowWidget::setCombat(int64_t combat) { setText("numbers.txt_combat", std::to_string(combat)); }

void HeroShowWidget::refreshBackImg() {
  Node* light = child("light");
  light->stopAllActions();
  light->setBrightness(1.8f);
  light->runAction(BrightnessTo(0.5f, 1));
}

void HeroShowWidget::runLevelUpAnim() {
  for (const char* path : {"numbers.txt_level", "numbers.txt_combat"})
    child(path)->runAction(NumLabelScaleAction(child(path)));
}

void HeroShowWidget::playUpAnim(std::string_view move, float scale) {
  Ref<Clip> light = Clip::create("rise_strengthen");
  light->removeAtEnd();
  ui::putInto(child("rise"), light, scale);
  if (_figure && !move.empty()) _figure->runAction(move);
}

void HeroShowWidget::playNewStar() {
  Ref<Clip> ring = Clip::create(HeroArt::getHeroUpCircleAnimPath(_heroId));
  ring->removeAtEnd();
  child("rise")->addChild(ring);
  if (_figure) _figure->runAction("win");
}

void HeroShowWidget::stackButtons() {
  constexpr float kStep = 80;
  float y = 0;
  for (Node* button : {getInfoBtn(), getRebornBtn(), getAwakeBtn(), getSuperBtn()})
    if (button->isVisible()) button->setPosition(0, std::exchange(y, y - kStep));
}
