/*
 * Plays a skeleton's animations and tells the waiting step when one is over. Each way to play
 * either calls `onComplete` at once or leaves it to `await`, and `complete` then ends the wait.
 */
#include "story/nodes/SpineNode.h"

namespace story {

Ref<Node> SpineNode::createRenderNode(const Value& config) {
  const Value& resource = config["resource"];
  _skeleton = Skeleton::create(resource[resource[0].text().find(".skel") == std::string_view::npos ? 1 : 0].text());
  return _skeleton;
}

void SpineNode::play(std::string_view name, bool loop, std::optional<int>, OnComplete onComplete) {
  if (!_skeleton->hasAnimation(name)) return onComplete();
  _skeleton->play(name, loop);
  if (loop) {
    // A loop has no end to wait for, so both the earlier wait and this one end here.
    complete();
    return onComplete();
  }
  const auto end = whileAlive([this](const std::string&) {
    onPlayedOnce();
    complete();
  });
  await(_skeleton->addCompleteHandler(end), std::move(onComplete));
}

void SpineNode::playWithFrame(const FrameRange& range, std::string_view name, OnComplete onComplete) {
  if (!_skeleton->hasAnimation(name)) return onComplete();
  const int last = _skeleton->getFrameCount(name) - 1;
  // With 30 frames the last is 29, so an end of 40 becomes 29, and a start of 35 does too.
  const int end = std::min(range.end.value_or(last), last), start = std::min(range.start.value_or(0), end);
  // Removes the mark of an earlier range, which could stop this one too soon.
  _skeleton->clearEvents(name);
  _skeleton->addEvent(name, end, "frame", {});
  _skeleton->play(name, false, start);
  _skeleton->setSpeed(range.speed);
  const auto arrive = whileAlive([this](const SkeletonEvent& event) {
    if (event.name != "frame") return;
    pause();
    complete();
  });
  await(_skeleton->addEventHandler(arrive), std::move(onComplete));
}

void SpineNode::freezeFrame(int frame) {
  _skeleton->stopAt(std::string(_skeleton->getAnimation()), frame);
  complete();
}

void SpineNode::stop() {
  pause();
  complete();
}

void SpineNode::resume() {
  if (_skeleton) _skeleton->resumeAnimation();
}

}  // namespace story
