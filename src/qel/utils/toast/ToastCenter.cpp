#include "qel/utils/toast/ToastCenter.h"

#include "engine/stage/Stage.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/utils/toast/GamePlayToastManager.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

void ToastCenter::userInject() {
  mapEventListener(EVT_SHOW_TOAST, &ToastCenter::onShowToast);
  mapEventListener(EVT_SHOW_GANEPLAYTOAST, &ToastCenter::onShowGamePlayToast);
  mapEventListener(EVT_REQUEST_FAILED, &ToastCenter::onRequestFailed);
}

Node* ToastCenter::getLayer(SceneLayer layer) const {
  Ref<BaseSceneMediator> scene = getInjector()->getInstance<BaseSceneMediator>("activeScene");
  return scene ? scene->getLayer(layer) : nullptr;
}

void ToastCenter::onShowToast(const Event& event) {
  const auto* shown = event.as<ToastEvent>();
  Node* layer = getLayer(SceneLayer::kTipToasts);
  if (!shown || !layer || !shown->getToast()->setup(layer, Stage::getWindowSize(), shown->getOptions())) return;
  if (Ref<BaseToast> before = _tip.lock()) before->removeView();
  _tip = shown->getToast();
  shown->getToast()->startAnimation([](BaseToast* toast) { toast->dispose(); });
}

void ToastCenter::onShowGamePlayToast(const Event& event) {
  const auto* shown = event.as<ToastEvent>();
  Node* layer = getLayer(SceneLayer::kGamePlayToasts);
  if (shown && layer) _gamePlayToasts->showToast(layer, Stage::getWindowSize(), shown->getToast(), shown->getOptions());
}

void ToastCenter::onRequestFailed(const Event& event) { dispatch(ShowTipEvent(event.getData()["text"].text())); }
