#pragma once

#include "qel/base/scene/BaseSceneMediator.h"

// A scene that isn't built yet: a stand-in screen whose button leads back to the main scene.
class StandInSceneMediator : public BaseSceneMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void onLastViewDismissed(const Value& data) override;
};
