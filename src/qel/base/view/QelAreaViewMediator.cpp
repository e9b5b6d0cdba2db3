#include "qel/base/view/QelAreaViewMediator.h"

#include "engine/stage/Stage.h"
#include "foundation/dunmar/Task.h"
#include "qel/base/scene/BaseSceneMediator.h"

void QelAreaViewMediator::adjustLayout(const LayoutFrame& frame) {
  BaseViewMediator::adjustLayout(frame);
  coverWindow(getView()->getChildByName("bg"));
}

// Most pictures are larger than any window. They keep their own size, in which they are drawn fastest.
void QelAreaViewMediator::coverWindow(Node* background) {
  if (!background) return;
  background->setScale(1);
  const Size window = Stage::getWindowSize();
  if (background->getWidth() < window.width || background->getHeight() < window.height) adaptBackground(background);
}

Ref<dunmar::Task> QelAreaViewMediator::buildUIAssetsPreloadTask() { return {}; }

void QelAreaViewMediator::dismiss(const Value& data) {
  if (BaseSceneMediator* scene = getCurrentSceneMediator()) scene->dismissView(getView(), data);
}
