#pragma once

#include "qel/utils/qelAudio.h"
#include "story/nodes/StageNode.h"

namespace story {

// Base of the nodes that play the sound or music in "fileName".
class AudioNode : public StageNode {
 public:
  ActionDefinition getActionDefinition(std::string_view verb) const override;

  virtual void play(ScriptContext& context, bool isLoop) = 0;
  virtual void stop() = 0;
  virtual void pause() = 0;
  virtual void resume() = 0;

 protected:
  std::string_view getFileName() const { return getConfig()["fileName"].text(); }

 private:
  Ref<Node> createRenderNode(const Value&) override { return nullptr; }
};

// A sound. It can stop, pause and resume only its newest playback. Loops end with the scene.
class SoundNode : public AudioNode {
 public:
  void play(ScriptContext& context, bool isLoop) override;
  void stop() override { qelAudio::stop(std::exchange(_handle, 0)); }
  void pause() override { qelAudio::pause(_handle); }
  void resume() override { qelAudio::resume(_handle); }

 private:
  void onDispose() override;

  qelAudio::Handle _handle = 0;
  std::vector<qelAudio::Handle> _loops;
};

// Music. It stops, pauses and resumes all music, whoever has started it.
class MusicNode : public AudioNode {
 public:
  void play(ScriptContext& context, bool isLoop) override;
  void stop() override { qelAudio::stopAll(AudioType::kMusic); }
  void pause() override;
  void resume() override;

 private:
  void onDispose() override;

  bool _isPaused = false;
};

}  // namespace story
