#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitHeroBaseWidget.h"

#include "engine/anim/Clip.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"

LimitRecruitHeroBaseWidget::LimitRecruitHeroBaseWidget(Node* node, const Options& options)
    : BaseWidget(node),
      _activity(options.activity),
      _heroId(_activity ? _activity->getHeroId() : options.heroId),
      _hero(RecruitLook::getHero(_heroId)) {}

void LimitRecruitHeroBaseWidget::changeBG() {
  const std::string_view own = _activity ? _activity->getNewActivityResCfg()["heroBG"].text() : "";
  child<Image>("bg")->setPicture(own.empty() ? "xcianshi_normal_hero_bg.png" : own);
}

void LimitRecruitHeroBaseWidget::setupNameAndRare() {
  constexpr float kRoom = 38;
  Node *row = child("name"), *place = child("name.rare"), *name = child("name.txt");
  const int rarity = _hero["Rarity"].asInt32();
  const Ref<Node> mark = rarity < DrawRules::kTopRarity ? IconFactory::createRareIcon(rarity)
                                                        : Clip::create(GameStyle::getHeroRareAnimaName(rarity));
  place->setContentSize(mark->getContentSize());
  ui::putInto(place, mark);
  setText("name.txt", Strings::get(_hero["Name"].text()));
  row->setContentSize({place->getWidth() + name->getWidth() + kRoom, row->getHeight()});
  GameStyle::arrangeWidgetsHorizontally({place, kRoom / 3, name});
  ui::addClip(row, "button_choukadonghuaxin", 1);
}

void LimitRecruitHeroInfoWidget::setupView(const Value&) {
  changeBG();
  setupNameAndRare();
  auto addPortrait = [this](const Value& offset, float scale) {
    Node* area = child("hero");
    const Ref<Node> picture = RoleFactory::createRolePortraitPic(_hero["BattleModel"].text());
    picture->setScale(scale);
    picture->setPosition(area->getWidth() / 2 + static_cast<float>(offset[0].asNumber()),
                         area->getHeight() / 2 + static_cast<float>(offset[1].asNumber()));
    area->addChild(picture);
    return picture;
  };
  const Ref<Node> shadow = addPortrait(_activity->getHeroShowShadowPos(), 1.05f);
  shadow->setOpacity(100);
  shadow->setColorTransform({0.2f, 0.1f, 0.4f, 1});
  addPortrait(_activity->getHeroShowHeroPos(), static_cast<float>(_activity->getHeroShowScale()));
  ui::addClip(child("particles"), "motes_choukadonghuaxin");

  RecruitLook::showStars(child("stars"), _hero["BaseStar"].asInt32());
  GameStyle::loadHeroSchoolPic(child<Image>("school"), _hero["School"].text(), {40, 40});
  setText("txt_school", Strings::get(_hero["School"].text()));
  child<Image>("role")->setPicture(GameStyle::getHeroTypePicName(_hero["Type"].text()));
  setText("txt_role", Strings::get(_hero["ShortDesc"].text()));
  setText("txt_desc", Strings::get(_hero["RoleDesc"].text()));
}
