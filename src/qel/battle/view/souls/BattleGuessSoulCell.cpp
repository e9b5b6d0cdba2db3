#include "qel/battle/view/souls/BattleGuessSoulCell.h"

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/battle/view/souls/BattleGuessSoulIcon.h"

namespace {

constexpr float kPortraitScale = 0.65f, kUnknownScale = 1.3f;
constexpr Vec2 kSoulPlace{41, 41};
constexpr const char* kHeights[] = {"top", "middle", "down"};
constexpr const char* kUnknown = "img_LoadingSoul_unknown2.png";

void mirror(Node& node) { node.setScale(-node.getScaleX(), node.getScaleY()); }

}  // namespace

Ref<Node> BattleGuessSoulCell::createNode() { return Layouts::load("asset/ui/BattleSoulCell.csb"); }

void BattleGuessSoulCell::setupWithFighters(const Slots& fighters, int cell, bool isSingle, bool isOwner) {
  child<Image>("bg")->setPicture(
      StringFormat("img_LoadingSoul_{}{}.png", isOwner ? "left" : "right", kHeights[cell - 1]));
  if (!isOwner) {
    mirror(*getView());
    mirror(*child("bg"));
    child<Image>("line")->setPicture("img_LoadingSoul_line2.png");
  }
  child("hero2")->setVisible(!isSingle);
  child("line")->setVisible(!isSingle);
  child("model")->setVisible(isSingle);
  if (!isOwner) {
    child<Image>("model")->setPicture(kUnknown);
    child("model")->setScale(-kUnknownScale, kUnknownScale);
  }
  for (const char* hero : {"hero1", "hero2"}) {
    Node* view = child(hero);
    view->child("hero")->setVisible(!isSingle);
    if (isOwner) continue;
    view->child<Image>("hero")->setPicture(kUnknown);
    mirror(*view->child("hero"));
    for (const char* soul : {"soul1", "soul2"}) view->child<Image>(soul)->setPicture("txt_LoadingSoul_kong2.png");
  }
  for (int slot = 1; slot <= 2; ++slot)
    if (fighters[slot - 1]) showFighter(fighters[slot - 1], slot, isOwner);
}

void BattleGuessSoulCell::showFighter(const Value& fighter, int slot, bool isOwner) {
  const std::string model = fighter["hero"].asText();
  Node* view = child(StringFormat("hero{}", slot));
  const std::string picture = StringFormat("asset/heros/{}/smallportraitpic_{}.png", model, model);
  for (Image* portrait : {view->child<Image>("hero"), child<Image>("model")}) {
    portrait->setPicture(picture);
    portrait->setScale(kPortraitScale);
  }
  const Value& flip = ConfigReader::getRecordById("BattleModel", model)["EnteranceFlip"];
  if (flip && flip.asInt() == 0) mirror(*view->child("hero"));

  // Only the two souls with the most stars are shown.
  std::vector<Value::Entry> souls(fighter["souls"].entries().begin(), fighter["souls"].entries().end());
  std::ranges::stable_sort(souls, std::greater(), [](const Value::Entry& soul) {
    return ConfigReader::getDataByNameIdAndKey("HeroSoulLib", soul.key, "Star").asInt();
  });
  for (size_t i = 0; i < souls.size() && i < 2; ++i) {
    const Ref<Node> icon = BattleGuessSoulIcon::createIconNode();
    make<BattleGuessSoulIcon>(icon.get(), souls[i].key, souls[i].value.asInt32(), false);
    icon->setPosition(kSoulPlace);
    if (!isOwner) mirror(*icon);
    view->child(StringFormat("soul{}", i + 1))->addChild(icon);
  }
}
