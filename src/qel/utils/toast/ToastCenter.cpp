/*
 * Turns toast events into views. Handlers copy the event into a callback for the view director,
 * which supplies the scene. Tips go to one layer and are tracked in `_tip`, while game play toasts
 * are handed to their own manager.
 */
#include "qel/utils/toast/ToastCenter.h"

#include "engine/stage/Stage.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/scene/ViewDirector.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/utils/toast/GamePlayToastManager.h"
#include "qel/utils/toast/ToastEvent.h"

void ToastCenter::userInject() {
  mapEventListener(EVT_SHOW_TOAST, &ToastCenter::onShowToast);
  mapEventListener(EVT_HIDE_TIP, &ToastCenter::hideTip);
  mapEventListener(EVT_SHOW_GANEPLAYTOAST, &ToastCenter::onShowGamePlayToast);
  mapEventListener(EVT_REQUEST_FAILED, &ToastCenter::onRequestFailed);
}

void ToastCenter::onShowToast(const Event& event) {
  // The callback may run after this handler has returned, so it holds a copy of the event, not a
  // reference.
  _viewDirector->withScene("toast", [this, shown = *event.as<ToastEvent>()](BaseSceneMediator& scene) {
    const Ref<BaseToast>& tip = shown.getToast();
    if (!tip->setup(scene.getLayer(SceneLayer::kTipToasts), Stage::getWindowSize(), shown.getOptions())) return;
    // The old tip must go before `_tip` is overwritten, or this call would remove the new one. If
    // `setup` fails, the old tip stays.
    hideTip();
    _tip = tip;
    tip->startAnimation([](BaseToast* toast) { toast->dispose(); });
  });
}

void ToastCenter::hideTip() {
  if (const Ref<BaseToast> tip = _tip.lock()) tip->removeView();
}

void ToastCenter::onShowGamePlayToast(const Event& event) {
  _viewDirector->withScene("toast", [this, shown = *event.as<ToastEvent>()](BaseSceneMediator& scene) {
    _gamePlayToasts->showToast(scene.getLayer(SceneLayer::kGamePlayToasts), Stage::getWindowSize(), shown.getToast(),
                               shown.getOptions());
  });
}

void ToastCenter::onRequestFailed(const Event& event) { dispatch(ShowTipEvent(event.getData()["text"].text())); }
