#pragma once

#include "story/script/StoryScript.h"

namespace story {

class StoryDirector;
class StoryScene;

// What the steps of a play or of a guide share: the story, its scene and its variables.
class ScriptContext : public Object {
 public:
  enum class Kind { kStory, kGuide };
  ScriptContext(StoryDirector& director, Kind kind);
  ~ScriptContext() override;

  StoryDirector& getDirector() const { return _director; }
  bool isGuide() const { return _kind == Kind::kGuide; }

  void setScript(const Ref<StoryScript>& script) { _script = script; }
  const Ref<StoryScript>& getScript() const { return _script; }
  Ref<StoryScene> openScene();
  // Returns null between two scenes.
  StoryScene* getScene() const;

  // The variables are "curOptionId", "portraitIds", "translate", "guideAudio", and those that the step `setValue` sets.
  const Value& getVar(std::string_view name) const { return _variables[name]; }
  void setVar(std::string_view name, Value value);
  // Holds "isPlayerLevelup". It is true if the script has asked `isPlayerLevelUp` while the popup about a new level was
  // due or open, until that popup closes.
  Value& getUserData() { return _userData; }
  bool holds(const Condition& condition);

  // Returns the arguments together with the texts and values that `StoryTexts` needs.
  Value withTexts(Value args) const;

  // Plays a voice, in place of the one before.
  void playVoice(std::string_view id);
  void stopVoice();
  int playMusic(std::string_view id);
  // Must be called before a step changes the music.
  void rememberMusic();
  // Plays the music that played before the story, unless somebody else has started other music meanwhile.
  void restoreMusic();

  // How much a guide asks of the player.
  struct Pace {
    // A light is on, and the rest of the screen can't be used.
    bool isHoldingBack = false;
    // The player didn't follow the guide, which leaves them alone until it can go on.
    bool isResting = false;
    // The guide only points at controls, and the whole screen can be used. So it is if the guide was begun before or
    // comes to the same `click` again, and once the player wants to leave it.
    bool isWeak = false;
  } pace;

 private:
  Value ask(const Condition& condition);

  StoryDirector& _director;
  Kind _kind;
  Ref<StoryScript> _script;
  WeakRef<StoryScene> _scene;
  Value _variables = Value::map(), _userData = Value::map();
  std::optional<std::string> _musicBefore;
  std::string _ownMusic;
};

// Sends a statistics point of the type "guideflow".
void sendGuidePoint(std::string_view point);

}  // namespace story
