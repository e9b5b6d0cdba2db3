#pragma once

#include "vosk/Injectable.h"

class BaseToast;
class GamePlayToastManager;
class ViewDirector;

// Shows toasts in the running scene, or in the next one during a switch of scenes. A new tip replaces the one on show.
// If a request fails, a tip tells the player why.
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
