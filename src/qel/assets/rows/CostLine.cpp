/*
 * Builds a row of pictures and amounts from a list of costs and puts it into a place node, in
 * place of whatever was there. The row is a bare node that grows with each part appended, so its
 * width is final once the last part is in; aligning and shrinking come after that. The widget at
 * the end keeps the costs and style, and builds the whole row anew when the player's data is
 * synchronized or the costs change.
 */
#include "qel/assets/rows/CostLine.h"

#include <algorithm>

#include "qel/assets/PlayerFacts.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/ShortNumber.h"
#include "vosk/Injector.h"

namespace {

// The value is the index into both colour tables below, so a new mood needs a colour in each, in
// the same order.
enum class CostMood { kPlain, kShort, kFree };

Ref<Text> createCostLabel(const std::string& text, const CostStyle& style, CostMood mood) {
  static constexpr Color kOnDark[] = {Color::hex(0xffffff), Color::hex(0xff6b5e), Color::hex(0x8cf06a)};
  static constexpr Color kOnLight[] = {kPaperInk, Color::hex(0xd92b2b), Color::hex(0x23872a)};
  auto label = make<Text>(text, style.fontSize);
  if (style.ground == Ground::kLight)
    label->setTextColor(kOnLight[static_cast<int>(mood)]);
  else
    label->setLook({.color = kOnDark[static_cast<int>(mood)], .outline = TextLook::Outline{kDarkOutline, 2}});
  label->setName(mood == CostMood::kShort ? "txt_short" : "txt_amount");
  return label;
}

// The line's own width marks where the row ends so far. With parts 30 and 50 wide and a gap of 4,
// the first stands at 0, the second at 34, and the line is then 84 wide. Its height stays 0, so
// the parts are centred on its base.
void appendToLine(Node& line, const Ref<Node>& part, float gap) {
  const float x = line.getChildren().empty() ? 0 : line.getWidth() + gap;
  part->setAnchorPoint({0, 0.5f});
  part->setPosition(x, 0);
  line.addChild(part);
  line.setContentSize({x + part->getBoundingBox().width, 0});
}

}  // namespace

void fillCostLine(const Injectable& screen, Node* place, const Value& costs, const CostStyle& style) {
  constexpr float kCostGap = 16, kPictureGap = 4, kPictureSize = 1.5f;
  const Ref<PlayerFacts> player = screen.getInjector()->getInstance<PlayerFacts>();
  auto line = make<Node>();
  line->setCascade(true);
  for (const Value& cost : costs.items()) {
    const int64_t amount = cost["amount"].asInt();
    // Entries without a positive amount are dropped, so a list of nothing else ends up as free
    // below.
    if (amount <= 0) continue;
    const int64_t held = player->getItemCount(getCostId(cost));
    const std::string text = (style.showsHeld ? FormatNumberToKMB(held) + "/" : "") + FormatNumberToKMB(amount);
    if (Ref<Node> picture = IconFactory::createSimplePic(getCostId(cost), style.fontSize * kPictureSize))
      appendToLine(*line, picture, kCostGap);
    appendToLine(*line, createCostLabel(text, style, held < amount ? CostMood::kShort : CostMood::kPlain), kPictureGap);
  }
  if (line->getChildren().empty()) {
    const std::string text = style.freeText.empty() ? Strings::get("Cost_Free") : style.freeText;
    appendToLine(*line, createCostLabel(text, style, CostMood::kFree), 0);
  }
  // The share is both the anchor and the point in the place: at 1, the line's right edge meets the
  // place's right edge.
  const float share = style.align == TextAlign::kLeft ? 0 : style.align == TextAlign::kRight ? 1 : 0.5f;
  line->setAnchorPoint({share, 0});
  line->setPosition(place->getWidth() * share, place->getHeight() / 2);
  // A place without a width would otherwise scale the line down to nothing.
  if (place->getWidth() > 0) line->setScale(std::min(1.f, place->getWidth() / line->getWidth()));
  place->removeAllChildren();
  place->addChild(line);
}

void CostLineWidget::userInject() {
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &CostLineWidget::refreshView);
  refreshView();
}

void CostLineWidget::setCosts(const Value& costs) {
  _options.costs = costs;
  refreshView();
}

void CostLineWidget::refreshView() { fillCostLine(*this, getView(), _options.costs, _options.style); }
