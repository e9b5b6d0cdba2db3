#pragma once

#include "foundation/Value.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/view/ViewEvents.h"

// The scene of the map. It opens with the map's main screen. If its data name another screen in `mainView`, such as the
// reports, that screen opens over it.
class WOFSceneMediator : public BaseSceneMediator {
 public:
  void enterWithData(const Value& data) override {
    BaseSceneMediator::enterWithData(Value::map({{"viewName", "wofSingleMainView"}}));
    if (data.has("mainView")) pushView(makeView(data["mainView"].text()), data);
  }

 protected:
  void onLastViewDismissed(const Value&) override { dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene")); }
};
