#pragma once

#include "vosk/Injectable.h"

class BaseToast;
class GamePlayToastManager;
class ViewDirector;

// Puts toasts into the layers of the running scene, or of the one that is about to come. A new tip takes the place of
// the one on show. Failed requests say why in a tip.
class ToastCenter : public Injectable {
 protected:
  void userInject() override;

 private:
  void onShowToast(const Event& event);
  void hideTip();
  void onShowGamePlayToast(const Event& event);
  void onRequestFailed(const Event& event);

  Inject<GamePlayToastManager> _gamePlayToasts{this};
  Inject<ViewDirector> _viewDirector{this};
  WeakRef<BaseToast> _tip;
};
