#pragma once

#include <string_view>
#include <vector>

#include "foundation/Event.h"
#include "vosk/Injectable.h"

class BaseSceneMediator;
class Node;
class SceneEvent;
class ViewEvent;

// Opens the views that events ask for (see ViewEvents.h) in the scene on the stage, and switches scenes.
class ViewDirector : public Injectable {
 public:
  // Calls `open` with the scene on the stage. During a switch of scenes, `open` waits for the next scene instead. If
  // there is no scene yet, a warning in the log tells the name of what isn't shown.
  void withScene(std::string_view name, Callback<void(BaseSceneMediator&)> open);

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
