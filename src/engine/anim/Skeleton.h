#pragma once

#include <map>
#include <string>

#include "engine/anim/FramePlayer.h"

struct SkeletonEvent {
  std::string animation, name, text;
  int frame = 0;
};

// An animated figure. Its animations are called "stand", "run", "attack", "hurt1", "win" and so on, and count their
// frames from 0, usually 30 a second. The figure stands on its position and looks to the right; a negative scale turns
// it around. Models without a file of their own share a figure that has the usual animations, each in its own look.
class Skeleton : public FramePlayer {
 public:
  // "asset/anim/H026.skel" opens assets/anim/H026.xml.
  static Ref<Skeleton> create(std::string_view path, std::string_view group = {});
  // True if the model has a file of its own.
  static bool exists(std::string_view path);
  static MotionGroups& groups();

  // Plays an animation once, or again and again. An unknown one leaves the picture as it is and ends at once.
  void play(std::string_view animation, bool loop = false, int fromFrame = 0);
  // Shows one frame of an animation and stays there.
  void stopAt(std::string_view animation, int frame);
  void pauseAnimation() { stop(); }
  void resumeAnimation() { playOn(); }
  const std::string& getAnimation() const { return _animation; }
  // Returns 0 for an unknown animation.
  int getFrameCount(std::string_view animation) const;
  bool hasAnimation(std::string_view animation) const { return getFrameCount(animation) > 0; }
  // Dresses the figure; the usual skin is called "skin". A skin that the model's file doesn't know shows the usual
  // pictures. On the shared figure, each other skin changes the colour of the clothes.
  void setSkin(std::string_view skin);
  // Shows a face such as "joy" instead of the model's own. Has an effect only on people who use the shared figure.
  void setFace(std::string_view face);

  // Adds a handler that is called when the animation has ended or starts over. Returns an id for `removeCallback`.
  int addCompleteHandler(Callback<void(const std::string& animation)> handler);
  // Adds a handler for the events of all animations. Returns an id for `removeCallback`.
  int addEventHandler(Callback<void(const SkeletonEvent&)> handler);
  // Adds an event to those that the file has for the animation. If the frame lies after the animation's end, the event
  // comes with its last frame.
  void addEvent(std::string_view animation, int frame, std::string_view name, std::string_view text);
  // Drops all events of the animation, those of the file included. More can be added afterwards.
  void clearEvents(std::string_view animation);
  // Makes the shared figure strike on these frames instead of on those of its drawing. The animation may get longer or
  // shorter by that; what follows the last blow takes as long as before. A model's own file is drawn for its blows and
  // isn't changed.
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
  // The events that the game has added.
  std::vector<SkeletonEvent> _events;
  // The animations whose events from the file were dropped.
  std::vector<std::string> _silenced;
  std::map<std::string, std::vector<int>, std::less<>> _strikes;
  SkeletonEvent _event;
  Vec2 _build{1, 1};
  // The pixels per point in the pictures of the shared figure.
  float _detail = 1;
  bool _standIn = false;
};
