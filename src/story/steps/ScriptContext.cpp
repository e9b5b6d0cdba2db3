/*
 * Keeps what the steps of one play share: its variables, the scene on show, and the voice and
 * music it started. Conditions are answered from the variables or by the director. Music needs an
 * order: remember what plays, start the story's own, restore at the end.
 */
#include "story/steps/ScriptContext.h"

#include "qel/base/systems/StatisticSystem.h"
#include "qel/utils/PlayingMusic.h"
#include "qel/utils/qelAudio.h"
#include "story/StoryDirector.h"
#include "story/nodes/StoryScene.h"
#include "vosk/Injector.h"

namespace story {

ScriptContext::ScriptContext(StoryDirector& director, Kind kind) : _director(director), _kind(kind) {
  setVar("translate", Value::map({{"playerName", director.getPlayer().getNickName()}}));
}

ScriptContext::~ScriptContext() = default;

Ref<StoryScene> ScriptContext::openScene() {
  setVar("portraitIds", {});
  Ref<StoryScene> scene = _director.getInjector()->instantiate<StoryScene>();
  // The context holds the scene only weakly; the caller gets the reference that keeps it.
  _scene = scene;
  scene->open(_script->stage);
  if (isGuide())
    _director.getGuideAgent().showScene(*scene);
  else
    _director.getStoryAgent().showScene(*scene);
  return scene;
}

StoryScene* ScriptContext::getScene() const { return _scene.get(); }

void ScriptContext::setVar(std::string_view name, Value value) {
  if (value)
    _variables.set(name, std::move(value));
  else
    _variables.erase(name);
}

Value ScriptContext::ask(const Condition& condition) {
  if (condition.query == "getVar") return getVar(condition.arguments[0].text());
  Value answer = _director.ask(condition.query, condition.arguments);
  if (condition.query == "isPlayerLevelUp") _userData.set("isPlayerLevelup", answer.isOn());
  return answer;
}

bool ScriptContext::holds(const Condition& condition) {
  const Value answer = ask(condition);
  // With equals, the texts are compared; else the answer must be on. If the answer is "a", a
  // negated test for "b" gives false != true, so it holds.
  return (condition.equals ? answer.asText() == *condition.equals : answer.isOn()) != condition.isNegated;
}

Value ScriptContext::withTexts(Value args) const {
  args.set("translateMap", getVar("translate"));
  args.set("words", _script->words);
  return args;
}

void ScriptContext::playVoice(std::string_view id) {
  stopVoice();
  setVar("guideAudio", qelAudio::play(id));
}

void ScriptContext::stopVoice() {
  if (const Value& voice = getVar("guideAudio")) qelAudio::stop(static_cast<qelAudio::Handle>(voice.asInt()));
  setVar("guideAudio", {});
}

int ScriptContext::playMusic(std::string_view id) {
  // Must come before play, or the story's own music would be taken for the earlier one.
  rememberMusic();
  const qelAudio::Handle music = qelAudio::play(id);
  _ownMusic = qelAudio::getMusicId();
  return music;
}

void ScriptContext::rememberMusic() {
  if (!_musicBefore) _musicBefore = qelAudio::getMusicId();
}

void ScriptContext::restoreMusic() {
  const std::optional<std::string> before = std::exchange(_musicBefore, {});
  const std::string now = qelAudio::getMusicId();
  // If "town" was remembered and the story started "fight", then "fight" or silence brings back
  // "town", while other music is left alone.
  if (!before || (!now.empty() && now != _ownMusic)) return;
  if (before->empty())
    qelAudio::stopAll(AudioType::kMusic);
  else
    qelAudio::play(*before);
}

void sendGuidePoint(std::string_view point) { StatisticSystem::send({{"type", "guideflow"}, {"point", point}}); }

}  // namespace story
