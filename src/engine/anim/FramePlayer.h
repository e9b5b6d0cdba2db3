#pragma once

#include <vector>

#include "engine/anim/MotionGroup.h"
#include "engine/nodes/Node.h"

// What clips and figures share: frames that pass in time, and callbacks on the way.
//
// Callbacks may jump, stop, remove themselves, the node, or its whole scene. Each is called once a pass,
// also when a fast node skips its frame.
class FramePlayer : public Node {
 public:
  void stop() { _playing = false; }
  bool isPlaying() const { return _playing; }
  void setSpeed(float factor) { _speed = factor; }
  float getSpeed() const { return _speed; }
  // Draws only every so many frames, for large figures that move slowly. Callbacks come on time all the same.
  void setFramesShown(int every) { _shownEvery = static_cast<float>(every); }
  int getCurrentFrame() const { return static_cast<int>(_frame); }
  // Members of a group pause and change speed together.
  void setGroup(MotionGroup* group) { _group = Ref<MotionGroup>(group); }
  MotionGroup* getGroup() const { return _group.get(); }

  void removeCallback(int id);

 protected:
  // What a callback waits for, beside a frame number.
  enum Moment { kEveryFrame = -1, kEndOfPass = -2 };

  FramePlayer();

  void setFrames(int first, int last, float framesPerSecond);
  // A shorter or longer pass from now on.
  void setLastFrame(int frame) { _last = frame; }
  int getLastFrame() const { return _last; }
  // Stops on the last frame instead of starting over.
  void setPlayingOnce(bool once) { _once = once; }
  void jump(int frame, bool playing);
  void playOn();

  int addHook(int moment, Callback<void(int frame)> callback);
  void call(int moment, int frame);

  virtual void showFrame(float frame) = 0;
  // Whether the frame has something to tell beside its callbacks; then it is shown and told.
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
  // The last frame of this pass whose callbacks were called.
  int _toldFrame = 0;
  int _jumps = 0;
  // The callback that stopped it on the frame where it rests. It has had its say: told to play from there,
  // the node calls the frame's other callbacks only.
  int _stopper = 0;
  // Resting: stopped by a callback of the frame on which it stands. Ended: that was the end's.
  bool _playing = true, _once = false, _resting = false, _ended = false;
};
