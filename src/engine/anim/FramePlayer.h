#pragma once

#include <vector>

#include "engine/anim/MotionGroup.h"
#include "engine/nodes/Node.h"

// Base of clips and figures: frames that pass in time, and callbacks on the way.
//
// A callback may jump, stop, or remove itself, the node or the whole scene. One that waits for a certain frame is
// called once in each pass from the first frame to the last, even if a fast node skips that frame.
class FramePlayer : public Node {
 public:
  void stop() { _playing = false; }
  bool isPlaying() const { return _playing; }
  void setSpeed(float factor) { _speed = factor; }
  float getSpeed() const { return _speed; }
  // Shows only one of `every` frames, for large figures that move slowly. Callbacks are still called in time.
  void setFramesShown(int every) { _shownEvery = static_cast<float>(every); }
  int getCurrentFrame() const { return static_cast<int>(_frame); }
  // Members of a group pause and change speed together.
  void setGroup(MotionGroup* group) { _group = Ref<MotionGroup>(group); }
  MotionGroup* getGroup() const { return _group.get(); }

  void removeCallback(int id);

 protected:
  // What a callback can wait for, apart from the frame with a certain number.
  enum Moment { kEveryFrame = -1, kEndOfPass = -2 };

  FramePlayer();

  void setFrames(int first, int last, float framesPerSecond);
  // Makes this and the following passes end on that frame.
  void setLastFrame(int frame) { _last = frame; }
  int getLastFrame() const { return _last; }
  // If true, the node stops on its last frame instead of starting over.
  void setPlayingOnce(bool once) { _once = once; }
  void jump(int frame, bool playing);
  void playOn();

  int addHook(int moment, Callback<void(int frame)> callback);
  void call(int moment, int frame);

  virtual void showFrame(float frame) = 0;
  // True if the frame has a script or an event. The node then shows the frame and calls `tellNews`.
  virtual bool hasNews(int /*frame*/) const { return false; }
  virtual void tellNews(int /*frame*/) {}

  void onEnter() override { showFrame(_frame); }
  void update(float seconds) override;

 private:
  struct Hook {
    int id, moment;
    Callback<void(int)> callback;
  };

  bool playUpTo(int frame);
  bool reach(int frame);
  bool end();
  bool goesOnFrom(int frame, int jumpsBefore);
  bool isAwaited(int frame) const;

  Ref<MotionGroup> _group;
  std::vector<Hook> _hooks;
  int _nextHookId = 1;
  float _frame = 1, _speed = 1, _framesPerSecond = 24, _shownEvery = 0;
  int _first = 1, _last = 1;
  // The last frame of this pass whose callbacks have been called.
  int _toldFrame = 0;
  int _jumps = 0;
  // The id of the callback that has stopped the node on the frame where it rests, or 0. If `jump` plays the node from
  // that frame, this callback isn't called again, but the frame's other ones are.
  int _stopper = 0;
  // `_resting`: the node has stopped on the current frame, whose callbacks have been called. `_ended`: it has stopped
  // there at the end of a pass.
  bool _playing = true, _once = false, _resting = false, _ended = false;
};
