/*
 * Builds the events that `ToastCenter` listens for, with the toast already made inside them. A tip
 * starts as text, which becomes a label, then a node with a background, then a toast. The other
 * two kinds wrap the view of a widget that the caller has made.
 */
#include "qel/utils/toast/ToastEvent.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/qelAudio.h"

namespace {

struct TipBackground {
  std::string_view picture;
  Size size;
  Rect cap;
};
constexpr TipBackground kSmall{"asset/ui/bg/pic_tips_tongyong2.png", {219, 47}, {92, 0, 27, 47}};
constexpr TipBackground kLarge{"asset/ui/bg/pic_tips_tongyong1.png", {249, 85}, {102, 0, 35, 85}};
constexpr float kWidestLine = 464, kMargin = 100;

// Plain text is escaped before it goes into the markup template, so that its own characters aren't
// read as markup.
Ref<RichText> createTipLabel(std::string_view text) {
  if (GameStyle::isMarkup(text)) return GameStyle::createRichText(text);
  return GameStyle::createRichText(
      Strings::get("ToastTipRichText_Text", {{"text", GameStyle::escapeMarkup(text)}, {"fontName", DEFAULT_TTF_FONT}}));
}

}  // namespace

Ref<Node> tipView(std::string_view text) {
  auto tip = make<Node>();
  Ref<RichText> label = createTipLabel(text);
  label->setAlign(TextAlign::kCenter);
  label->setAnchorPoint({0.5f, 0.5f});
  label->setPosition(0, 83);
  bool isWide = label->getWidth() > kWidestLine;
  float lineWidth = std::min(label->getWidth(), kWidestLine);
  if (isWide) {
    label->renderContent(kWidestLine);
    label->setPosition(1, 83);
  }
  tip->addChild(label);

  const TipBackground& look = label->getHeight() > kSmall.size.height || isWide ? kLarge : kSmall;
  auto background = make<Image>(look.picture);
  background->setCapInsets(look.cap);
  // Leaves 50 on each side of the text, but is at least as wide as the chosen look. A label 300
  // wide and 30 high gets 400 by 47. One 600 wide is limited to 464 and gets 564 by 85, since a
  // wide text takes the large look whatever its height.
  background->setContentSize({std::max(look.size.width, lineWidth + kMargin), look.size.height});
  background->setPosition(0, 80);
  // The order of -1 puts the background behind the label, although it is added later.
  tip->addChild(background, -1);
  return tip;
}

ToastEvent ShowTipEvent(std::string_view tip, const ToastOptions& options) {
  qelAudio::play("Se_Click_Locked");
  return {EVT_SHOW_TOAST, make<SimpleToast>(tipView(tip)), options};
}

ToastEvent GamePlayToastEvent(BaseWidget* widget, const ToastOptions& options) {
  return {EVT_SHOW_GANEPLAYTOAST, make<GamePlayToast>(Ref<Node>(widget->getView())), options};
}

ToastEvent DateBattleToastEvent(BaseWidget* widget) {
  return {EVT_SHOW_GANEPLAYTOAST, make<DateBattleToast>(Ref<Node>(widget->getView())), {}};
}
