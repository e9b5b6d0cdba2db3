#pragma once

#include "foundation/Random.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "story/StoryDirector.h"

// Makes a node tell a story at each tap: the first one of its list that the player hasn't seen, or any of them if the
// player has seen all.
class StoryListWidget : public BaseWidget {
 public:
  struct Options {
    Value stories;
  };
  StoryListWidget(Node* node, const Options& options) : BaseWidget(node), _stories(options.stories) {
    GameStyle::setBtnClickEffect(node, whileAlive([this](Node*, TouchEventType) { tellNext(); }));
  }

 private:
  void tellNext() {
    story::StoryAgent& agent = _storyDirector->getStoryAgent();
    for (const Value& name : _stories.items())
      if (!agent.isSaved(name.text())) return agent.trigger(name);
    if (!_stories.empty()) agent.play(_stories[Random::shared().random(std::ssize(_stories)) - 1]);
  }

  Inject<story::StoryDirector> _storyDirector{this};
  Value _stories;
};
