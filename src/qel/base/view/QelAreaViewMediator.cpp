#include "qel/base/view/QelAreaViewMediator.h"

#include "foundation/dunmar/Task.h"
#include "qel/base/scene/BaseSceneMediator.h"

Ref<dunmar::Task> QelAreaViewMediator::buildUIAssetsPreloadTask() { return {}; }

void QelAreaViewMediator::dismiss(const Value& data) {
  if (BaseSceneMediator* scene = getCurrentSceneMediator()) scene->dismissView(getView(), data);
}
