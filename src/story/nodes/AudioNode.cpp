/*
 * Lets a story control sounds and music through the same four verbs. A play step ends at once and
 * doesn't wait for the sound to finish. Sounds are handled one by one through their handles, music
 * by its type as a whole.
 */
#include "story/nodes/AudioNode.h"

#include "story/steps/ScriptContext.h"

namespace story {
namespace {

class PlayAudio : public NodeAction<AudioNode> {
  Outcome perform(AudioNode& node, const Value& args) override {
    node.play(getContext(), args["isLoop"].asFlag());
    return kDone;
  }
};

class StopAudio : public NodeAction<AudioNode> {
  Outcome perform(AudioNode& node, const Value&) override {
    // Must come before the stop, while the music is still as it was.
    getContext().rememberMusic();
    node.stop();
    return kDone;
  }
};

using PauseAudio = CallAction<AudioNode, &AudioNode::pause>;
using ResumeAudio = CallAction<AudioNode, &AudioNode::resume>;

}  // namespace

ActionDefinition AudioNode::getActionDefinition(std::string_view verb) const {
  static constexpr Verb kVerbs[] = {
      {"pause", ACTION<PauseAudio>},
      {"play", ACTION<PlayAudio>},
      {"resume", ACTION<ResumeAudio>},
      {"stop", ACTION<StopAudio>},
  };
  // StageNode's verbs aren't looked up here, unlike in AnimationNode.
  return findVerb(kVerbs, verb);
}

void SoundNode::play(ScriptContext&, bool isLoop) {
  _handle = qelAudio::play(getFileName());
  qelAudio::setLoop(_handle, isLoop);
  if (isLoop) _loops.push_back(_handle);
}

void SoundNode::onDispose() {
  // Only loops are cut off. A sound that plays once may end after its node is gone.
  for (qelAudio::Handle loop : _loops) qelAudio::stop(loop);
  AudioNode::onDispose();
}

void MusicNode::play(ScriptContext& context, bool isLoop) {
  qelAudio::setLoop(context.playMusic(getFileName()), isLoop);
}

void MusicNode::pause() {
  _isPaused = true;
  qelAudio::pauseAll(AudioType::kMusic);
}

void MusicNode::resume() {
  _isPaused = false;
  qelAudio::resumeAll(AudioType::kMusic);
}

void MusicNode::onDispose() {
  // The pause holds for all music, so it would outlast this node if it weren't lifted here.
  if (_isPaused) resume();
  AudioNode::onDispose();
}

}  // namespace story
