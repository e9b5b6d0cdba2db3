#pragma once

#include <string>

#include "engine/anim/FramePlayer.h"

// A timeline of frames with named slots, in which screens put their own nodes. A new clip plays at
// once and starts over at its end, until it is stopped. Frames count from 1.
//
// The clip's position places its middle, around which its content moves.
class Clip : public FramePlayer {
 public:
  // "shake_tabbtn": symbol "shake" of the library assets/anim/tabbtn.xml. A clip without a file gets a
  // stand-in that plays, has every slot and reaches every frame that is asked for. Unnamed clips are in
  // the group "". The copy for the language in force comes first.
  static Ref<Clip> create(std::string_view name, std::string_view group = {});
  // Whether a file has it.
  static bool exists(std::string_view name);
  // Reads the library now, so that its first clip needn't.
  static void loadLibrary(std::string_view name);
  static MotionGroups& groups();
  // Gets each new clip whose frames carry scripts, to give it an interpreter.
  static void setScriptEnabler(void (*enable)(Clip*));

  // On from where it stands; from the first frame after its end.
  void play();
  // Frame 0 counts as 1. The frame's own callbacks are called too.
  void playFrom(int frame);
  // Stops on the label's last frame, which counts as the clip's end.
  void playLabel(std::string_view label);
  void stopAt(float frame);
  int getTotalFrames() const { return _frames; }
  const std::string& getClipName() const { return _clipName; }

  // Each gives an id for `removeCallback`.
  int addFrameCallback(int frame, Callback<void()> callback);
  // On the last frame, before the clip starts over.
  int addEndCallback(Callback<void()> callback);
  // For what plays once: it leaves its parent at its end.
  void removeAtEnd() {
    addEndCallback([weak = WeakRef<Clip>(this)] {
      if (weak) weak->removeFromParent();
    });
  }
  int addEveryFrameCallback(Callback<void(int frame)> callback) { return addHook(kEveryFrame, std::move(callback)); }
  // The one replaceable end callback.
  void setEndCallback(Callback<void()> callback);
  // Gets the command text of frames that carry one.
  void setScriptInterpreter(Callback<void(const std::string& script)> interpreter);

  // A slot by its name or dotted path; nothing when the clip's file has none of that name. Nested clips
  // are slots with their own play.
  Node* getSlot(std::string_view path) const { return child(path); }
  Clip* getNestedClip(std::string_view path) const { return child<Clip>(path); }
  // Moves a node into a slot, centred in the slot's size. In a stand-in the node keeps its place on the
  // screen. False when there is no such slot: the node then stays where it was.
  bool putInSlot(std::string_view path, const Ref<Node>& node);
  void emptySlot(std::string_view path);
  Node* getChildByName(std::string_view name) const override;

  ~Clip() override;

 protected:
  Clip();
  void showFrame(float frame) override;
  bool hasNews(int frame) const override;
  void tellNews(int frame) override;
  Ref<Node> createClone() const override;

 private:
  struct Layer;
  void build(std::string_view name);
  void addLayer(const class ClipLayer& data, int copy);
  void growTo(int frame);
  void playWhole();

  std::string _clipName;
  Ref<class ClipSymbol> _symbol;
  std::vector<Layer> _layers;
  int _frames = 30;
  int _endCallback = 0;
  Callback<void(const std::string&)> _interpreter;
  bool _standIn = false;
};
