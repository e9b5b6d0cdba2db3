#pragma once

#include <string>

#include "engine/Node.h"

// Clips of one group play, pause and change speed together. Unnamed clips are in the group "".
class ClipGroup : public Object {
 public:
  // Made when first asked for.
  static ClipGroup* get(std::string_view name);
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

// A timeline of frames with named slots, in which screens put their own nodes. A new clip plays at
// once and starts over at its end. Frames count from 1.
class Clip : public Node {
 public:
  // "shake_tabbtn": symbol "shake" of the library assets/anim/tabbtn.xml. A clip without a file gets a
  // stand-in that plays, has every slot and reaches every frame that is asked for.
  static Ref<Clip> create(std::string_view name, std::string_view group = {});
  static bool exists(std::string_view name);

  void play();
  void playFrom(int frame);
  // To the end of the label's frames.
  void playLabel(std::string_view label);
  void stop();
  void stopAt(float frame);
  bool isPlaying() const { return _playing; }
  void setSpeed(float factor) { _speed = factor; }
  float getSpeed() const { return _speed; }
  int getCurrentFrame() const;
  int getTotalFrames() const;
  const std::string& getClipName() const { return _clipName; }
  ClipGroup* getGroup() const { return _group.get(); }

  // Each gives an id for `removeCallback`; they may remove themselves. Once a pass, also when a fast
  // clip skips the frame.
  int addFrameCallback(int frame, Callback<void()> callback);
  // On the last frame, before the clip starts over.
  int addEndCallback(Callback<void()> callback);
  int addEveryFrameCallback(Callback<void(int frame)> callback);
  void removeCallback(int id);
  // The one replaceable end callback.
  void setEndCallback(Callback<void()> callback);
  // Gets the command text of frames that carry one.
  void setScriptInterpreter(Callback<void(const std::string& script)> interpreter);

  // A slot by its name or dotted path; nested clips are slots with their own play. In a stand-in it is
  // made on demand.
  Node* getSlot(std::string_view path);
  Clip* getNestedClip(std::string_view path);
  // Moves a node into a slot, centred in the slot's size. Where the slot is made on demand, the node
  // keeps its place on the screen.
  void putInSlot(std::string_view path, const Ref<Node>& node);
  void emptySlot(std::string_view path);

  ~Clip() override;

 protected:
  Clip();
  void onEnter() override;
  void update(float seconds) override;
  Ref<Node> createClone() const override;

 private:
  friend class ClipLibrary;
  struct Timeline;
  struct Callbacks;
  void showFrame(float frame);

  std::string _clipName;
  Ref<ClipGroup> _group;
  Timeline* _timeline = nullptr;
  Callbacks* _callbacks = nullptr;
  float _frame = 1, _speed = 1;
  int _lastFrame = 0;
  bool _playing = true, _standIn = false;
};
