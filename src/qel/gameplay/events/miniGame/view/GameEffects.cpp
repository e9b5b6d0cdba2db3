#include "qel/gameplay/events/miniGame/view/GameEffects.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/player/bag/model/ItemKinds.h"

namespace GameEffects {
namespace {

constexpr Color kGameOutline = Color::hex(0x1b2440);

int getShowingOrder(const Value::Entry& item) {
  return item.key == CurrencyIdKind::kDiamond ? 0 : item.key == CurrencyIdKind::kGold ? 2 : 1;
}

}  // namespace

Ref<Image> addPicture(Node* parent, std::string_view picture, Vec2 position, Vec2 anchor, int z) {
  auto image = make<Image>(picture);
  image->setAnchorPoint(anchor);
  image->setPosition(position);
  parent->addChild(image, z);
  return image;
}

void floatText(Node* parent, Vec2 position, std::string_view text, Color color) {
  const auto label = make<Text>(text, 28);
  label->setFont("primary");
  label->setLook({.color = color, .outline = TextLook::Outline{kGameOutline, 3}});
  label->setPosition(position);
  parent->addChild(label, 100);
  label->runAction(act::sequence({act::easeSineOut(act::moveBy(0.6f, {0, 56})), act::removeSelf()}));
}

void bump(Node* node) {
  node->stopAllActions();
  node->setScale(1.25f);
  node->runAction(act::scaleTo(0.12f, 1));
}

void showPlays(Text* label, int64_t left, int64_t all) {
  label->setString(StringFormat("{}/{}", left, all));
  label->setTextColor(left > 0 ? Color{71, 255, 101} : Color{255, 40, 40});
}

void showAmounts(Node* holder, const Value& amounts, std::string_view prefix) {
  constexpr float kIconWidth = 38;
  holder->removeAllChildren();
  std::vector<Value::Entry> items(amounts.entries().begin(), amounts.entries().end());
  std::ranges::stable_sort(items, {}, getShowingOrder);
  float x = 0;
  for (const auto& [code, amount] : items) {
    const Ref<IconWidget> icon = IconFactory::createIcon(Value::map({{"code", code}, {"amount", amount}}),
                                                         {.hideAmount = true, .hideAnim = true, .width = kIconWidth});
    if (!icon) continue;
    icon->setPosition(x + kIconWidth / 2, holder->getHeight() / 2);
    holder->addChild(icon);
    const auto label = make<Text>(std::string(prefix) + amount.asText(), 20);
    label->setLook({.outline = TextLook::Outline{kGameOutline, 2}});
    label->setAnchorPoint({0, 0.5f});
    label->setPosition(x + kIconWidth + 4, holder->getHeight() / 2);
    holder->addChild(label);
    x += kIconWidth + label->getWidth() + 16;
  }
}

void placeField(Node* field) {
  growWithWindow(*field, [field](Size) {
    if (const Node* screen = field->getParent())
      field->setPosition(screen->convertToNodeSpace({0, (Stage::getWindowSize().height - 640) / 2}));
  });
}

}  // namespace GameEffects
