#include "story/nodes/FlashNode.h"

#include <algorithm>

#include "engine/nodes/Text.h"

namespace story {
namespace {

bool hasLetters(const Node& node) {
  return dynamic_cast<const Text*>(&node) ||
         std::ranges::any_of(node.getChildren(), [](const Ref<Node>& child) { return hasLetters(*child); });
}

}  // namespace

// The clip's own origin is its middle; the frame around it gives the anchor its meaning.
Ref<Node> FlashNode::createRenderNode(const Value& config) {
  _clip = Clip::create(config["resource"][0].text());
  _clip->stopAt(1);
  const Size size = _clip->getContentSize();
  _clip->setPosition(size.width / 2, size.height / 2);
  // Letters read the same way in a mirrored bubble.
  if (config["scaleX"].asNumber(1) < 0 && hasLetters(*_clip)) _clip->setScale(-1, 1);
  auto frame = make<Node>();
  frame->setContentSize(size);
  frame->setAnchorPoint({0.5f, 0.5f});
  frame->addChild(_clip);
  return frame;
}

void FlashNode::play(std::string_view, bool loop, std::optional<int> frame, OnComplete onComplete) {
  if (loop) {
    _clip->play();
    complete();
    onComplete();
  } else if (frame) {
    playRange(1, frame, std::move(onComplete));
  } else {
    _clip->playFrom(1);
    await(_clip->addEndCallback(bind(&FlashNode::complete)), std::move(onComplete));
  }
}

void FlashNode::playWithFrame(const FrameRange& range, std::string_view, OnComplete onComplete) {
  _clip->setSpeed(range.speed);
  playRange(range.start.value_or(1), range.end, std::move(onComplete));
}

void FlashNode::playRange(int start, std::optional<int> end, OnComplete onComplete) {
  const auto arrive = whileAlive([this] {
    _clip->stop();
    complete();
  });
  const int last = _clip->getTotalFrames();
  _clip->playFrom(start);
  const bool isInside = end && *end <= last;
  await(isInside ? _clip->addFrameCallback(std::max(*end, 1), arrive) : _clip->addEndCallback(arrive),
        std::move(onComplete));
}

void FlashNode::freezeFrame(int frame) {
  _clip->stopAt(static_cast<float>(frame));
  complete();
}

}  // namespace story
