#include "qel/gameplay/trade/shop/skin/SkinOffer.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroSystem.h"
#include "qel/gameplay/heroes/hero/model/HeroSkinBag.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/trade/shop/model/ShopGoods.h"
#include "vosk/Injector.h"

SkinOffer::SkinOffer(const Injectable& screen, const ShopGoods& goods)
    : _developSystem(screen.getInjector()->getInstance<DevelopSystem>().get()),
      _config(ConfigReader::getRecordById("Skin", goods.getRewardInfo()["code"])) {}

std::string SkinOffer::getName() const { return Strings::get(_config["Name"].text()); }

std::string SkinOffer::getDesc() const { return Strings::get(_config["FunctionDes"].text()); }

std::string SkinOffer::getHeroName() const { return HeroArt::getHeroName(_config["Hero"].text()).name; }

std::string SkinOffer::describeBonus() const {
  return develop::SkillPrototype::getAttrEffectDesc(_config["SkinAttr"].text());
}

bool SkinOffer::isOwned() const {
  const HeroSkin* skin = _developSystem->getSkinSystem()->getSkin(getId());
  return skin && skin->getState() != 0;
}

bool SkinOffer::canWear() const {
  return isOwned() && _developSystem->getHeroSystem()->hasHero(_config["Hero"].text());
}

bool SkinOffer::isWorn() const {
  return canWear() &&
         _developSystem->getHeroSystem()->getHeroById(_config["Hero"].text())->getModelId() == getModelId();
}
