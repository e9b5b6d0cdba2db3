#include "qel/battle/view/guide/GuideOverlay.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "engine/stage/Stage.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/widgets/GuideBubble.h"
#include "qel/base/text/TextTemplate.h"
#include "qel/base/view/FitView.h"

namespace {

constexpr const char* kRoundHole = "asset/story/guidequanmask.png";
constexpr GuidePoint kSpeechPlace{240, 230};

}  // namespace

GuideOverlay::GuideOverlay(float darkness) : _darkness(darkness), _shade(make<Panel>()) {
  setName("battle_guide");
  began = [this](Vec2) {
    flare();
    return true;
  };
  Stage::fillWindow(*_shade);
  _shade->setAnchorPoint({0, 0});
  _shade->setBackgroundColor(Color::hex(0x0a1020));
  _shade->setOpacity(darkness);
  _shade->setVisible(darkness > 0);
  addChild(_shade);
}

// The overlay stays in the window's corner, since the screen's own origin moves with the window's shape.
void GuideOverlay::onEnter() {
  TouchLayer::onEnter();
  keepInCorner(*this);
}

void GuideOverlay::setHole(Vec2 center, Size size, std::string_view picture) {
  if (picture.empty()) picture = kRoundHole;
  if (!_mask || _maskPicture != picture) {
    _maskPicture = picture;
    const Ref<Mask> old = std::exchange(_mask, make<Mask>(picture, true));
    addChild(_mask);
    _shade->changeParent(_mask.get());
    if (old) old->removeFromParent();
  }
  _mask->setHole(center, size);
}

void GuideOverlay::put(const Ref<Node>& node, Vec2 worldPoint, int order) {
  addChild(node, order);
  node->setPosition(worldPoint);
}

void GuideOverlay::speak(const GuideSpeech& speech) {
  if (speech.text.empty()) return;
  const std::string text = TextTemplate(speech.text).stringify(Value::map({{"fontName", DEFAULT_TTF_FONT}}));
  _speech = GuideBubble::create({.text = text});
  addChild(_speech, 4);
  placeSpeech(speech);
  Stage::followShape(*_speech, [this, speech] { placeSpeech(speech); });
}

void GuideOverlay::placeSpeech(const GuideSpeech& speech) {
  const Size window = getContentSize(), size = _speech->getContentSize();
  const GuidePoint share = speech.textRefpt.value_or(GuidePoint()), offset = speech.textOffset.value_or(kSpeechPlace);
  Vec2 middle{static_cast<float>(share.x * window.width + offset.x) + size.width / 2,
              static_cast<float>(share.y * window.height + offset.y)};
  // The whole speech has to be in the window, whatever its shape.
  middle.x = std::clamp(middle.x, size.width / 2, std::max(size.width / 2, window.width - size.width / 2));
  middle.y = std::clamp(middle.y, size.height / 2, std::max(size.height / 2, window.height - size.height / 2));
  _speech->setPosition(middle);
}

void GuideOverlay::flare() {
  constexpr float kDarker = 60, kSeconds = 0.9f, kLarger = 1.12f;
  _shade->stopAllActions();
  _shade->setOpacity(_darkness + kDarker);
  _shade->runAction(act::fadeTo(kSeconds, _darkness));
  if (!_speech) return;
  _speech->stopAllActions();
  _speech->setScale(kLarger);
  _speech->runAction(act::scaleTo(kSeconds / 2, 1));
}
