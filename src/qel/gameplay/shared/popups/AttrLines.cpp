#include "qel/gameplay/shared/popups/AttrLines.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Phrases.h"

namespace {

std::vector<std::string_view> listShownTypes(const AttrSum& sum) {
  std::vector<std::string_view> types;
  for (const AttrEffect& effect : sum.getEffects())
    if (std::ranges::count(types, effect.attrType) == 0) types.push_back(effect.attrType);
  std::ranges::sort(types, {}, HeroAttrTypeConfig::getAttributeOrderType);
  return types;
}

std::string showSumOf(const AttrSum& sum, std::string_view type) {
  return "+" + HeroAttrTypeConfig::changePercentAttrNumStr(type, sum.get(type), true);
}

Text* addAttrLabel(Node* place, const std::string& text, float fontSize, Color color, Vec2 position, float anchorX) {
  const auto label = make<Text>(text, fontSize);
  label->setTextColor(color);
  label->setAnchorPoint({anchorX, 0.5f});
  label->setPosition(position);
  place->addChild(label);
  return label.get();
}

void placeAttrLines(Node* place, const AttrSum& sum, const AttrLines::Style& style, bool hasNames) {
  constexpr float kColumnGap = 24;
  const bool isDark = style.ground == Ground::kDark;
  const Color nameColor = Color::hex(isDark ? 0xc8d6f2 : 0x232e3f),
              valueColor = Color::hex(isDark ? 0x8cf06a : 0x1c7a2a);
  const float pitch = (place->getWidth() + kColumnGap) / static_cast<float>(style.columns);
  place->removeAllChildren();
  int index = 0;
  for (const std::string_view type : listShownTypes(sum)) {
    const Vec2 left{pitch * static_cast<float>(index % style.columns),
                    place->getHeight() - style.lineHeight * (static_cast<float>(index / style.columns) + 0.5f)};
    if (hasNames) addAttrLabel(place, HeroAttrTypeConfig::getAttName(type), style.fontSize, nameColor, left, 0);
    addAttrLabel(place, showSumOf(sum, type), style.fontSize, valueColor, left + Vec2{pitch - kColumnGap, 0}, 1)
        ->setName(type);
    ++index;
  }
}

}  // namespace

std::string AttrLines::toPercent(double rate) { return StringFormat("{:.14g}%", rate * 100); }

std::string AttrLines::describe(const AttrSum& sum) {
  std::string text;
  for (const std::string_view type : listShownTypes(sum))
    text = Phrases::list(text, StringFormat("{} {}", HeroAttrTypeConfig::getAttName(type), showSumOf(sum, type)));
  return text;
}

std::vector<ChangeRow> AttrLines::listChanges(const AttrSum& before, const AttrSum& after) {
  std::vector<ChangeRow> rows;
  for (const std::string_view type : listShownTypes(after))
    rows.push_back({HeroAttrTypeConfig::getAttName(type), showSumOf(before, type), showSumOf(after, type)});
  return rows;
}

void AttrLines::fill(Node* place, const AttrSum& sum, const Style& style) { placeAttrLines(place, sum, style, true); }

void AttrLines::fillValues(Node* place, const AttrSum& sum, const Style& style) {
  placeAttrLines(place, sum, style, false);
}
