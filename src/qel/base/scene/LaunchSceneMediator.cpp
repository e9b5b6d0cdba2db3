#include "qel/base/scene/LaunchSceneMediator.h"

void LaunchSceneMediator::enterWithData(const Value& data) {
  pushView(makeView("loginView"), data);
  BaseSceneMediator::enterWithData(data);
}
