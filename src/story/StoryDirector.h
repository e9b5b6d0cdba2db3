#pragma once

#include "story/Screens.h"
#include "story/StoryAgent.h"
#include "story/StoryDownloader.h"
#include "story/StoryPlayer.h"
#include "story/guide/GuideAgent.h"
#include "story/guide/GuideLinks.h"
#include "story/script/Sandbox.h"
#include "vosk/Injectable.h"

namespace story {

// Runs stories and guides (docs/stories.md, docs/guides.md).
//
//   Inject<story::StoryDirector> _storyDirector{this};
//   _storyDirector->getStoryAgent().trigger(names, whileAlive([this](auto&&...) { showResult(); }));
class StoryDirector : public Injectable {
 public:
  StoryAgent& getStoryAgent() { return _storyAgent; }
  GuideAgent& getGuideAgent() { return _guideAgent; }

  // `setClickEnv` registers a control that a guide may light, and `notifyWaiting` reports a name that a guide may wait
  // for. Screens do both by the functions in qel/utils/Guide.h, which don't need this header.
  void setClickEnv(std::string_view id, Node* control, Node::TouchHandler handler = {});
  void notifyWaiting(std::string_view name);

  // Sets who answers a question about a feature, such as "hasNewMapAnim". Stories, guides and other features ask it.
  // The arguments are a list, which holds only texts if a story asks. A question that nobody answers is logged as an
  // error.
  using Answer = Callback<Value(const Value& arguments)>;
  void answer(std::string query, Answer answer) { _answers[std::move(query)] = std::move(answer); }
  Value ask(std::string_view query, const Value& arguments = {}) const;

  void setPlayer(Ref<StoryPlayer> player) { _player = std::move(player); }
  StoryPlayer& getPlayer() const { return *_player; }

  Sandbox& getSandbox() { return _sandbox; }
  GuideLinks& getLinks() { return _links; }
  const Screens& getScreens() const { return _screens; }

  // For tests, which play a story along every way that it can take.
  struct Rehearsal {
    // Returns the options to offer, in place of random ones.
    Callback<Value(const Value& library)> drawOptions;
    Callback<void(const Step&)> onStep;
  } rehearsal;

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void answerPurse(const char* query, const char* itemId);
  bool takesBackKey();
  void downloadStories();
  void onPlayStory(const Event& event);
  void onGuideWaiting(const Event& event);
  void onClickEnv(const Event& event);
  void onAskGuiding(const Event& event);
  void onSceneEntered();
  void onKey(const Event& event);

  Sandbox _sandbox;
  Screens _screens{*this};
  GuideLinks _links{_screens};
  StoryAgent _storyAgent{*this};
  GuideAgent _guideAgent{*this};
  Ref<StoryPlayer> _player = make<StoryPlayer>();
  Ref<StoryDownloader> _downloader;
  std::map<std::string, Answer, std::less<>> _answers;
};

}  // namespace story
