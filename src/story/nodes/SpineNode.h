#pragma once

#include "engine/anim/Skeleton.h"
#include "story/nodes/AnimationNode.h"

namespace story {

// A skeleton. If it lacks an animation, playing that is complete at once. `play` ignores its `frame`.
class SpineNode : public AnimationNode {
 public:
  Skeleton* getSpineAnim() const { return _skeleton.get(); }

  void play(std::string_view name, bool loop, std::optional<int> frame, OnComplete onComplete) override;
  void playWithFrame(const FrameRange& range, std::string_view name, OnComplete onComplete) override;
  void freezeFrame(int frame) override;
  void stop() override;
  void resume() override;

 protected:
  Ref<Node> createRenderNode(const Value& config) override;
  // Called at the end of an animation that `play` doesn't loop.
  virtual void onPlayedOnce() {}

  Ref<Skeleton> _skeleton;

 private:
  FramePlayer* getPlayer() const override { return _skeleton.get(); }
};

}  // namespace story
