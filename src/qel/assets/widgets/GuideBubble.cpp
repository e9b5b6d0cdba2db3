#include "qel/assets/widgets/GuideBubble.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "engine/nodes/Text.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/text/Strings.h"

Ref<Node> GuideBubble::create(const Options& options) {
  constexpr float kTextWidth = 270, kTextSize = 22, kNameSize = 22, kNameTilt = -3;
  constexpr int kRestFrame = 30;
  Ref<Clip> bubble = Clip::create("qopao_yindaoqipao");
  bubble->putInSlot("background", GameStyle::createRichText(options.text, kTextWidth, kTextSize, Color::hex(0x232e3f)));
  auto name = make<Text>(options.name ? *options.name : Strings::get("NewbieGuide_name_2"), kNameSize);
  name->setLook({.color = {}, .shadow = TextLook::Shadow{.color = Color::hex(0x16203c), .offset = {1, -2}}});
  name->setRotation(kNameTilt);
  bubble->putInSlot("name", name);
  bubble->putInSlot("icon", make<Image>("asset/story/xinshou_" + options.guider + ".png"));
  bubble->addEndCallback([weak = WeakRef<Clip>(bubble)] {
    if (weak) weak->playFrom(kRestFrame);
  });
  return bubble;
}
