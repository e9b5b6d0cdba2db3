#pragma once

#include <map>
#include <string>

#include "engine/anim/FramePlayer.h"

struct SkeletonEvent {
  std::string animation, name, text;
  int frame = 0;
};

// An animated figure: "stand", "run", "attack", "hurt1", "win" and so on, at 30 frames a second from
// frame 0. It stands on its position and looks to the right; a negative scale turns it around. Models
// without a file of their own share a figure that has every animation, in colours of its own.
class Skeleton : public FramePlayer {
 public:
  // "asset/anim/H026.skel" is assets/anim/H026.xml.
  static Ref<Skeleton> create(std::string_view path, std::string_view group = {});
  // Whether the model has a file.
  static bool exists(std::string_view path);
  static MotionGroups& groups();

  // An unknown animation changes nothing to see and ends at once.
  void play(std::string_view animation, bool loop = false, int fromFrame = 0);
  // Shows one frame and stays there.
  void stopAt(std::string_view animation, int frame);
  void pauseAnimation() { stop(); }
  void resumeAnimation() { playOn(); }
  const std::string& getAnimation() const { return _animation; }
  // 0 for an unknown animation.
  int getFrameCount(std::string_view animation) const;
  bool hasAnimation(std::string_view animation) const { return getFrameCount(animation) > 0; }
  // Unknown skins leave the figure as it is.
  void setSkin(std::string_view skin);
  // "joy" and the like, instead of the model's own; only on the shared figure of people.
  void setFace(std::string_view face);

  // Once a pass. Each gives an id for `removeCallback`.
  int addCompleteHandler(Callback<void(const std::string& animation)> handler);
  int addEventHandler(Callback<void(const SkeletonEvent&)> handler);
  // Events beside those of the file; all of one animation can be dropped. One after the animation's end
  // comes with its last frame.
  void addEvent(std::string_view animation, int frame, std::string_view name, std::string_view text);
  void clearEvents(std::string_view animation);
  // The shared figure strikes at other frames than its drawing says, as often as needed; the animation
  // gets as long as that takes. A model's own file is drawn for its blows and stays as it is.
  void strikeAt(std::string_view animation, std::vector<int> frames);

  ~Skeleton() override;

 protected:
  Skeleton();
  void showFrame(float frame) override;
  bool hasNews(int frame) const override;
  void tellNews(int frame) override;
  void draw(Painter& painter) override;
  Ref<Node> createClone() const override;

 private:
  struct Part;

  void start(std::string_view animation);
  void loadPicture(size_t index);
  void refineForCloseUp();
  std::vector<SkeletonEvent> findEvents(int frame) const;
  const std::vector<int>* findStrikes(std::string_view animation) const;
  int countFrames(const struct SkeletonAnimation& motion, std::string_view animation) const;

  std::string _path, _skin, _face, _animation;
  Ref<class SkeletonData> _data;
  const struct SkeletonAnimation* _motion = nullptr;
  std::vector<Part> _parts;
  // Added by the game, and the animations whose own ones were dropped.
  std::vector<SkeletonEvent> _events;
  std::vector<std::string> _silenced;
  std::map<std::string, std::vector<int>, std::less<>> _strikes;
  SkeletonEvent _event;
  Vec2 _build{1, 1};
  // Pixels of its pictures in a point.
  float _detail = 1;
  bool _standIn = false;
};
