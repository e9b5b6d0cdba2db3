#pragma once

#include <vector>

#include "foundation/Event.h"
#include "vosk/Injectable.h"

class BaseSceneMediator;
class Node;
class SceneEvent;
class ViewEvent;

// Takes the events that open screens to the scene on the stage, and switches scenes.
class ViewDirector : public Injectable {
 public:
  // Runs with the scene that a screen or a message belongs to: the next one when a switch is under way.
  void withScene(Callback<void(BaseSceneMediator&)> open);

 protected:
  void userInject() override;

 private:
  void onSwitchScene(const Event& event);
  void onShowPopup(const Event& event);
  void onPushView(const Event& event);
  void onSwitchView(const Event& event);

  Ref<Node> getOrMakeView(BaseSceneMediator& scene, const ViewEvent& event) const;

  Ref<Node> _nextScene;
  std::vector<Callback<void(BaseSceneMediator&)>> _waiting;
};
