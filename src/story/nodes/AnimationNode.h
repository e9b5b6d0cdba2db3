#pragma once

#include "engine/anim/FramePlayer.h"
#include "story/nodes/StageNode.h"

namespace story {

// Base of clips and skeletons. If an animation is played while another one still plays, the old one counts as complete,
// so that no step waits for ever.
class AnimationNode : public StageNode {
 public:
  using OnComplete = Callback<void()>;
  struct FrameRange {
    std::optional<int> start, end;
    float speed = 1;
  };

  ActionDefinition getActionDefinition(std::string_view verb) const override;

  // Plays the animation, up to `frame` if it is given and the node knows how. Calls `onComplete` at the end, and for a
  // loop at once.
  virtual void play(std::string_view name, bool loop, std::optional<int> frame, OnComplete onComplete) = 0;
  // Plays the frames of the range and stops on the last one.
  virtual void playWithFrame(const FrameRange& range, std::string_view name, OnComplete onComplete) = 0;
  virtual void freezeFrame(int frame) = 0;
  virtual void stop() = 0;
  virtual void resume() = 0;
  void pause();

 protected:
  // Returns null if there is nothing to draw.
  virtual FramePlayer* getPlayer() const = 0;
  // Sets what is called when the animation just started is complete, and completes the one before it. `hook` is the id
  // of the callback in `getPlayer()` that will call `complete`.
  void await(int hook, OnComplete onComplete);
  // Completes the animation that plays. Its hook is removed first, since the function called may start the next one.
  void complete() { await(0, {}); }

 private:
  int _hook = 0;
  OnComplete _onComplete;
};

}  // namespace story
