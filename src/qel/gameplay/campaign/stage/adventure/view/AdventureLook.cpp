/*
 * Builds the small visual parts that the adventure's screens share: boxes, star rows and lists of
 * output. The functions keep no state and work on the nodes and values they are given.
 */
#include "qel/gameplay/campaign/stage/adventure/view/AdventureLook.h"

#include <cmath>

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/text/Strings.h"

Ref<Clip> AdventureLook::createBox(int quality) {
  constexpr const char* kKinds[] = {"baiyin", "zijin", "zuanshi", "huangjin"};
  // Quality 4 takes entry 2, for example; the range check keeps other values from reading outside
  // the array.
  const Ref<Clip> box =
      Clip::create(StringFormat("{}daiji_guajibaoxiang", kKinds[quality >= 2 && quality <= 5 ? quality - 2 : 0]));
  box->stopAt(1);
  return box;
}

void AdventureLook::showStars(Node& row, int won, int total) {
  // The loop ends at the first missing picture, so the row's layout sets the upper limit. With
  // five pictures, `total` 3 and `won` 2, two are lit, one is empty and two are hidden.
  for (int star = 1; auto* image = row.child<Image>(StringFormat("star{}", star)); ++star) {
    image->setVisible(star <= total);
    image->setPicture(star <= won ? "star_normal.png" : "star_empty.png");
  }
}

void AdventureLook::fillOutput(Node& place, const Value& output, std::string_view textKey, float step) {
  constexpr float kLineHeight = 32;
  place.removeAllChildren();
  Vec2 position;
  for (const auto& [itemId, perHour] : output.entries()) {
    const Ref<Node> line = Layouts::load("asset/ui/adventure/output");
    line->setName(itemId);
    line->child("icon")->addChild(IconFactory::createSimplePic(itemId, 30));
    line->setText("txt", Strings::get(textKey, {{"amount", formatRate(perHour.asNumber())}}));
    line->setPosition(position);
    place.addChild(line);
    position = position + (step > 0 ? Vec2{step, 0} : Vec2{0, -kLineHeight});
  }
}

// 1.456 becomes 145.6, is rounded to 146 and gives 1.46.
std::string AdventureLook::formatRate(double perHour) { return Value(std::round(perHour * 100) / 100).asText(); }
