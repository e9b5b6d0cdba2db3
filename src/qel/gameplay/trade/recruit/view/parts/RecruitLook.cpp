#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/EntryFunction.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/trade/recruit/model/RecruitPool.h"
#include "vosk/Injector.h"

Color RecruitLook::getLight(int quality) {
  constexpr uint32_t kLights[] = {0xcfe0ff, 0x8ef06a, 0x4ab8ff, 0xc876ff, 0xff8a30, 0xffe04a, 0xff8fd8};
  return Color::hex(kLights[std::clamp(quality, 1, 7) - 1]);
}

void RecruitLook::tintLights(Node* node, int quality) {
  const Color light = getLight(quality);
  if (node->getName().starts_with("light"))
    return node->setColorTransform({light.r / 255, light.g / 255, light.b / 255, 1});
  for (const Ref<Node>& part : node->getChildren()) tintLights(part.get(), quality);
}

Clip* RecruitLook::playOnce(Node* place, std::string_view clipName, int zOrder) {
  Clip* clip = ui::addClip(place, clipName, zOrder);
  clip->addEndCallback([clip] { clip->stop(); });
  return clip;
}

void RecruitLook::fadeInAfter(Node* node, float seconds) {
  node->setVisible(false);
  node->setOpacity(0);
  node->runAction(act::sequence({act::delay(seconds), act::show(), act::fadeIn(0.2f)}));
}

const Value& RecruitLook::getHero(std::string_view heroId) { return ConfigReader::getRecordById("HeroBase", heroId); }
std::string RecruitLook::getModelId(std::string_view heroId) { return getHero(heroId)["BattleModel"].asText(); }

std::vector<std::string> RecruitLook::listCrowdHeads() {
  constexpr size_t kMostHeads = 60;
  std::vector<std::string> heads;
  const auto heroIds = ConfigReader::getConfigValue("DrawCard_ScrollHeroList").items();
  for (const Value& id : heroIds.first(std::min(kMostHeads, heroIds.size())))
    if (id != "UNKNOWN") heads.push_back(RoleFactory::createRolePicPath(getModelId(id.text()), RolePicType::kHead));
  return heads;
}

void RecruitLook::showPortrait(Node* place, std::string_view heroId) {
  const Ref<Image> picture = RoleFactory::createSingleRolePic(getModelId(heroId), RolePicType::kPortrait);
  ui::putInto(place, picture, picture ? place->getHeight() / picture->getHeight() : 1);
}

void RecruitLook::showHeroName(Node* place, std::string_view heroId, float fontSize) {
  const Value& hero = getHero(heroId);
  const Ref<Node> row = Layouts::load("asset/ui/recruit/hero_name");
  row->child<Image>("rarity")->setPicture(GameStyle::getHeroRarePicName(hero["Rarity"].asInt32()));
  row->child("rarity")->setScale(fontSize / 42);
  row->child<Text>("txt_name")->setFontSize(fontSize);
  row->setText("txt_name", Strings::get(hero["Name"].text()));
  GameStyle::autoArrangeChildrenHorizontally(row.get(), 6);
  GameStyle::autoCenteredHorizontally(row.get());
  ui::putInto(place, row);
}

void RecruitLook::showStars(Node* place, int stars) {
  const float side = place->getHeight();
  place->removeAllChildren();
  for (int i = 0; i < stars; ++i) {
    const auto star = make<Image>("img_star_normal.png");
    star->setContentSize({side, side});
    star->setPosition(place->getWidth() / 2 + side * (static_cast<float>(i) - static_cast<float>(stars - 1) / 2),
                      side / 2);
    place->addChild(star);
  }
}

std::string RecruitLook::toPercent(double share) { return Value(share * 100).asText() + "%"; }

void RecruitLook::showPrice(Node* line, const DrawPrice& price, const PriceLook& look) {
  Node* icon = line->child("icon");
  icon->setVisible(!price.isFree());
  icon->setContentSize({look.pictureHeight, look.pictureHeight});
  if (!price.isFree()) ui::putInto(icon, IconFactory::createSimplePic(price.costId, look.pictureHeight));
  line->setText("txt_cost", price.isFree() ? Strings::get("Tapgold_Tips12") : look.text);
  line->child<Text>("txt_cost")->setTextColor(price.isFree() ? Color() : look.color);
  GameStyle::autoArrangeChildrenHorizontally(line, 6);
  GameStyle::autoCenteredHorizontally(line);
}

void RecruitLook::showToppedUpPrice(const Injectable& screen, Node* panel, const DrawPrice& price,
                                    const PriceLook& look, const Value& costs) {
  const bool isToppedUp = costs.size() > 1;
  showPrice(panel->child("cost"), price, look);
  panel->child("cost")->setVisible(!isToppedUp);
  panel->child("topped_up")->setVisible(isToppedUp);
  if (isToppedUp) fillCostLine(screen, panel->child("topped_up"), costs);
}

std::string RecruitLook::formatPrice(const RecruitPool& pool, const DrawPrice& price) {
  return (price.costId == pool.getCouponId() ? "X" : "") + Value(price.count).asText();
}

void RecruitLook::showChecked(Node* row, bool isChecked) { row->child("mark")->setVisible(isChecked); }

bool RecruitLook::canPay(const Injectable& screen, const Value& costs) {
  const bool isGold = costs[costs.size() - 1]["code"].text() == CurrencyIdKind::kGold;
  return screen.getInjector()->getInstance<BagSystem>()->checkCostsEnough(costs,
                                                                          isGold ? Shortage::kTip : Shortage::kSource);
}

bool RecruitLook::spendsDiamonds(const RecruitPool& pool, const Value& costs) {
  const Value& last = costs[costs.size() - 1];
  return pool.getRecruitTimes() > 1 && last["code"].text() == CurrencyIdKind::kDiamond && last["amount"].asInt() > 0;
}

Value RecruitLook::makeTipData(const RecruitPool& pool, Callback<void()> onConfirmed, Callback<void()> onDeclined) {
  const int64_t coupons = pool.getToppedUpCosts().size() > 1 ? pool.getCouponCount() : 0;
  const auto* event = dynamic_cast<const BaseActivity*>(pool.getOwner());
  return Value::map({{"recruitPoolId", pool.getId()},
                     {"activityId", event ? event->getId() : ""},
                     {"costId", pool.getCouponId()},
                     {"haveItemCount", coupons},
                     {"needItemCount", pool.getCouponCost() - coupons},
                     {"funcSucc", toFunction(std::move(onConfirmed))},
                     {"funcFail", toFunction(std::move(onDeclined))}});
}
