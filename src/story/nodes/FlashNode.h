#pragma once

#include "engine/anim/Clip.h"
#include "story/nodes/AnimationNode.h"

namespace story {

// A clip. It shows its first frame until it is played. It has a single animation, so names are ignored.
class FlashNode : public AnimationNode {
 public:
  // A loop goes on from the current frame. Otherwise the clip plays from its first frame, up to `frame` if that is
  // given.
  void play(std::string_view name, bool loop, std::optional<int> frame, OnComplete onComplete) override;
  void playWithFrame(const FrameRange& range, std::string_view name, OnComplete onComplete) override;
  void freezeFrame(int frame) override;
  void stop() override { freezeFrame(1); }
  void resume() override { _clip->play(); }
  void refreshLayout() override;

 private:
  Ref<Node> createRenderNode(const Value& config) override;
  FramePlayer* getPlayer() const override { return _clip.get(); }
  bool isBubble() const { return _clip->getClipName().ends_with("_biaoqingfuhao"); }
  void playRange(int start, std::optional<int> end, OnComplete onComplete);

  Ref<Clip> _clip;
};

}  // namespace story
