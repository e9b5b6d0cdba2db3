#include "story/nodes/FlashNode.h"

#include "engine/stage/Stage.h"

namespace story {

// The clip's origin is its middle. It gets a frame of its size around it, so that an anchor point works.
Ref<Node> FlashNode::createRenderNode(const Value& config) {
  _clip = Clip::create(config["resource"][0].text());
  _clip->stopAt(1);
  const Size size = _clip->getContentSize();
  _clip->setPosition(size.width / 2, size.height / 2);
  // Some clips are bubbles with a sign, for beside a portrait's head. In a mirrored bubble, letters and notes must not
  // be mirrored.
  if (isBubble() && config["scaleX"].asNumber(1) < 0) {
    _clip->setScale(-1, 1);
    _clip->child("bubble")->setScale(-1, 1);
  }
  auto frame = make<Node>();
  frame->setContentSize(size);
  frame->setAnchorPoint({0.5f, 0.5f});
  frame->addChild(_clip);
  return frame;
}

// Portraits stand on the lower edge of the window. The bubbles beside their heads must keep their height above it, or
// they would leave the heads in a taller window.
void FlashNode::refreshLayout() {
  constexpr float kDesignHeight = 640;
  AnimationNode::refreshLayout();
  if (!isBubble()) return;
  const float lift = toVec2(getConfig()["position"]["refpt"]).y * (Stage::getWindowSize().height - kDesignHeight);
  getRenderNode()->setPosition(getRenderNode()->getPosition() - Vec2{0, lift});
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
