#pragma once

#include "qel/base/scene/BaseSceneMediator.h"

// Where the game begins: the login screen, and what opens from it.
class LaunchSceneMediator : public BaseSceneMediator {
 public:
  void enterWithData(const Value& data) override;
};
