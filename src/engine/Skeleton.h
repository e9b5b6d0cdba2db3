#pragma once

#include <string>

#include "engine/Node.h"

// Skeletons of one group pause and speed up together.
class SkeletonGroup : public Object {
 public:
  static SkeletonGroup* get(std::string_view name);
  static void clearAll();

  void pause() { _paused = true; }
  void resume() { _paused = false; }
  bool isPaused() const { return _paused; }
  void setSpeed(float factor) { _speed = factor; }
  float getSpeed() const { return _speed; }

 private:
  float _speed = 1;
  bool _paused = false;
};

struct SkeletonEvent {
  std::string animation, name, text;
  int frame = 0;
};

// An animated figure: "stand", "run", "attack", "hurt1", "win" and so on, at 30 frames a second. Models
// without a file of their own share a stand-in figure that has every animation.
class Skeleton : public Node {
 public:
  static Ref<Skeleton> create(std::string_view path, std::string_view group = {});
  static bool exists(std::string_view path);

  // An unknown animation counts as ended at once.
  void play(std::string_view animation, bool loop = false, int fromFrame = 0);
  // Shows one frame and stays there.
  void stopAt(std::string_view animation, int frame);
  void pauseAnimation() { _paused = true; }
  void resumeAnimation() { _paused = false; }
  const std::string& getAnimation() const { return _animation; }
  int getCurrentFrame() const;
  // 0 for an unknown animation.
  int getFrameCount(std::string_view animation) const;
  bool hasAnimation(std::string_view animation) const;
  void setSkin(std::string_view skin);
  void setTimeScale(float factor) { _timeScale = factor; }
  float getTimeScale() const { return _timeScale; }
  void setGroup(std::string_view group);

  // Once a pass; handlers may remove themselves.
  int addCompleteHandler(Callback<void(const std::string& animation)> handler);
  int addEventHandler(Callback<void(const SkeletonEvent&)> handler);
  void removeHandler(int id);
  // Events beside those of the file; all of one animation can be dropped.
  void addEvent(std::string_view animation, int frame, std::string_view name, std::string_view text);
  void clearEvents(std::string_view animation);

  ~Skeleton() override;

 protected:
  Skeleton();
  void onEnter() override;
  void update(float seconds) override;
  void draw(Painter& painter) override;
  Ref<Node> createClone() const override;

 private:
  struct Parts;
  std::string _path, _animation, _skin;
  Ref<SkeletonGroup> _group;
  Parts* _parts = nullptr;
  float _frame = 0, _timeScale = 1;
  bool _loop = false, _paused = false;
};
