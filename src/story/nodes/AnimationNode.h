#pragma once

#include "engine/anim/FramePlayer.h"
#include "story/nodes/StageNode.h"

namespace story {

// A clip or a skeleton. A play that something else takes the place of counts as complete, so no step waits for ever.
class AnimationNode : public StageNode {
 public:
  using OnComplete = Callback<void()>;
  struct FrameRange {
    std::optional<int> start, end;
    float speed = 1;
  };

  ActionDefinition getActionDefinition(std::string_view verb) const override;

  // A loop is complete at once.
  virtual void play(std::string_view name, bool loop, std::optional<int> frame, OnComplete onComplete) = 0;
  // Stops on the last frame of the range.
  virtual void playWithFrame(const FrameRange& range, std::string_view name, OnComplete onComplete) = 0;
  virtual void freezeFrame(int frame) = 0;
  virtual void stop() = 0;
  virtual void resume() = 0;
  void pause();

 protected:
  // Nothing when there is nothing to draw.
  virtual FramePlayer* getPlayer() const = 0;
  // From now on this play is the one that is waited for; `hook` is the player's callback that will complete it.
  void await(int hook, OnComplete onComplete);
  // The hook goes first: what is called back may begin the next play.
  void complete() { await(0, {}); }

 private:
  int _hook = 0;
  OnComplete _onComplete;
};

}  // namespace story
