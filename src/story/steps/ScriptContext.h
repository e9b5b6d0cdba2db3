#pragma once

#include "story/script/StoryScript.h"

namespace story {

class StoryDirector;
class StoryScene;

// What the steps of one play or one guide share: the story, its scene and its variables.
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
  // Nothing between scenes.
  StoryScene* getScene() const;

  // "curOptionId", "portraitIds", "translate", "guideAudio", and what `setValue` sets.
  const Value& getVar(std::string_view name) const { return _variables[name]; }
  void setVar(std::string_view name, Value value);
  // {`isPlayerLevelup`}
  Value& getUserData() { return _userData; }
  bool holds(const Condition& condition);

  // The arguments with all that StoryTexts needs.
  Value withTexts(Value args) const;

  // One voice at a time.
  void playVoice(std::string_view id);
  void stopVoice();
  int playMusic(std::string_view id);
  // Before a step touches the music.
  void rememberMusic();
  // The music from before goes on, unless somebody else has started other music.
  void restoreMusic();

  // How a guide stands with its player.
  struct Pace {
    // Its light is on, and all else on the screen waits.
    bool isHoldingBack = false;
    // He has been left alone, until what the guide waits for happens.
    bool isResting = false;
    // It has tried before, or he wants to go his own way: now it only points, and holds nothing back.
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

// A statistics point of the type "guideflow".
void sendGuidePoint(std::string_view point);

}  // namespace story
