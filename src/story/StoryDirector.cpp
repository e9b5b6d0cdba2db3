#include "story/StoryDirector.h"

#include "engine/stage/Stage.h"
#include "foundation/Log.h"
#include "foundation/ProgramFolder.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/game/GameEvents.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/Guide.h"
#include "qel/utils/GuideState.h"
#include "qel/utils/KeyBoardResponder.h"
#include "qel/utils/Story.h"
#include "story/tools/StoryReading.h"
#include "vosk/Injector.h"

namespace story {

void StoryDirector::userInject() {
  _sandbox = Sandbox(findProgramData("stories"));
  mapEventListener(EVT_PLAY_STORY, &StoryDirector::onPlayStory);
  mapEventListener(EVT_GUIDE_WAITING, &StoryDirector::onGuideWaiting);
  mapEventListener(EVT_GUIDE_CLICK_ENV, &StoryDirector::onClickEnv);
  mapEventListener(EVT_ASK_GUIDING, &StoryDirector::onAskGuiding);
  mapEventListener(EVT_SCENE_ENTERED, &StoryDirector::onSceneEntered);
  mapEventListener(EVT_KEY_BOARD_PRESSED, &StoryDirector::onKey);
  answer("getCurViewName", [this](const Value&) { return Value(_screens.getTopViewName()); });
  answerPurse("isGoldEnough", "IR_Gold");
  answerPurse("isDiamondEnough", "IR_Diamond");
}

void StoryDirector::onDispose() {
  _storyAgent.stop();
  _guideAgent.stop();
  if (_downloader) _downloader->dispose();
  _answers.clear();
  Injectable::onDispose();
}

void StoryDirector::answerPurse(const char* query, const char* itemId) {
  answer(query, [this, itemId](const Value& arguments) {
    const Ref<PlayerFacts> player = getInjector()->getInstance<PlayerFacts>();
    return Value((player ? player->getItemCount(itemId) : 0) >= arguments[0].asInt());
  });
}

Value StoryDirector::ask(std::string_view query, const Value& arguments) const {
  const auto found = _answers.find(query);
  if (found != _answers.end()) return found->second(arguments);
  logError("nobody answers the story's question \"{}\"; see StoryDirector::answer", query);
  return {};
}

void StoryDirector::setClickEnv(std::string_view id, Node* control, Node::TouchHandler handler) {
  _links.setClickEnv(id, control, std::move(handler));
}

void StoryDirector::notifyWaiting(std::string_view name) {
  dispatch(Event(EVT_GUIDE_WAITING, Value::map({{"name", name}})));
}

void StoryDirector::onGuideWaiting(const Event& event) {
  const std::string_view name = event.getData()["name"].text();
  if (name == "exit_playerlevelup_view" && _guideAgent.getCurrentScriptCtx())
    _guideAgent.getCurrentScriptCtx()->getUserData().set("isPlayerLevelup", false);
  if (name == "enter_home_view") downloadStories();
  _links.report(name);
}

void StoryDirector::onClickEnv(const Event& event) {
  const Value& data = event.getData();
  const auto* handler = data["handler"].asObject<GuidedTap>();
  setClickEnv(data["id"].text(), data["node"].asObject<Node>(), handler ? handler->handler : Node::TouchHandler());
}

void StoryDirector::onPlayStory(const Event& event) {
  _storyAgent.play(event.getData()["name"], [done = event.getData()["done"]](auto&&...) { done.asFunction()({}); });
}

void StoryDirector::onAskGuiding(const Event& event) {
  if (_guideAgent.isGuiding()) event.getData()["yes"].asFunction()({});
}

void StoryDirector::onSceneEntered() {
  if (const Ref<KeyBoardResponder> keys = getInjector()->getInstance<KeyBoardResponder>())
    keys->setBackKeyFilter(bind(&StoryDirector::takesBackKey));
  _storyAgent.playNext();
}

void StoryDirector::onKey(const Event& event) {
  const int64_t key = event.getData()["keyCode"].asInt();
  if (key == kKeySpace || key == kKeyEnter) tapDialogue();
}

bool StoryDirector::takesBackKey() {
  if (!_storyAgent.isRunning()) return _guideAgent.letGo();
  if (_storyAgent.isUnderPopup()) return false;
  _storyAgent.skip();
  return true;
}

void StoryDirector::downloadStories() {
  const std::string url = GameConfigs::get("storyIndexUrl").asText();
  if (_downloader || url.empty()) return;
  _downloader = getInjector()->instantiate<StoryDownloader>();
  _downloader->setUrl(url);
  _downloader->run(whileAlive([this] { _sandbox.forgetNames(); }));
}

}  // namespace story
