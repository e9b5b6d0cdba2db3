#pragma once

#include "vosk/Injectable.h"

class BaseToast;
class GamePlayToastManager;
class Node;
enum class SceneLayer;

// Puts toasts into the layers of the running scene. A new tip takes the place of the one on show. Failed
// requests say why in a tip.
class ToastCenter : public Injectable {
 protected:
  void userInject() override;

 private:
  void onShowToast(const Event& event);
  void onShowGamePlayToast(const Event& event);
  void onRequestFailed(const Event& event);
  Node* getLayer(SceneLayer layer) const;

  Inject<GamePlayToastManager> _gamePlayToasts{this};
  WeakRef<BaseToast> _tip;
};
