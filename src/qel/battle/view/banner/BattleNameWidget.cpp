#include "qel/battle/view/banner/BattleNameWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Text.h"
#include "qel/battle/view/BattleViewContext.h"

namespace {

constexpr float kNameSize = 36, kFactorSize = 42;
constexpr Vec2 kTilt{10, 0};
// How far the texts stand beside the middle of their slots, in points.
constexpr float kLoneNameShift = 80, kFactorShift = -50;
constexpr std::string_view kClipWithRoomForFactor = "xianshitiaozhan_jinbibenzhandou";

void putText(Clip& clip, const char* slot, const Ref<Text>& text, float shift) {
  text->setFont("secondary");
  text->setSkew(kTilt);
  clip.putInSlot(slot, text);
  text->setPosition(text->getPosition() + Vec2{shift, 0});
}

}  // namespace

BattleNameWidget::BattleNameWidget(Node* node, const Value& banner, int fromFrame) : BaseWidget(node) {
  const std::string clipName = banner["animName"].asText();
  if (!Clip::exists(clipName)) return;
  Ref<Clip> clip = Clip::create(clipName, kBattleClips);
  node->addChild(clip);

  auto name = make<Text>(banner["nameStr"].asText(), kNameSize);
  name->setTextArea({220, 44});
  name->setShrinkToFit(true);
  name->setAlign(TextAlign::kCenter, TextVerticalAlign::kMiddle);
  const std::string factor = banner["factorStr"].asText();
  putText(*clip, "name", name, factor.empty() ? kLoneNameShift : 0);
  if (!factor.empty()) {
    auto text = make<Text>(factor, kFactorSize);
    text->setLook({.color = Color::hex(0xffd45c),
                   .outline = TextLook::Outline{.color = Color::hex(0x000000), .width = 1},
                   .shadow = TextLook::Shadow{.color = Color::hex(0x000000, 150), .offset = {1, -2}, .blur = 2}});
    putText(*clip, "time", text, clipName == kClipWithRoomForFactor ? 0 : kFactorShift);
  }
  clip->removeAtEnd();
  clip->playFrom(fromFrame);
}
