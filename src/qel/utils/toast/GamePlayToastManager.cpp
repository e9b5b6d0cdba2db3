#include "qel/utils/toast/GamePlayToastManager.h"

void GamePlayToastManager::showToast(Node* layer, Size frame, const Ref<BaseToast>& toast,
                                     const ToastOptions& options) {
  if (!toast || !toast->setup(layer, frame, options)) return;
  _queue.push_back(toast);
  if (_queue.size() == 1) startNext();
}

void GamePlayToastManager::removeToast() {
  if (Ref<BaseToast> toast{getActiveToast()}) toast->removeView();
}

// A toast whose layer left the stage meanwhile ends at once, and so never holds up the others.
void GamePlayToastManager::startNext() {
  if (Ref<BaseToast> toast = getActiveToast())
    toast->startAnimation(BaseToast::EndCallback::of(this, &GamePlayToastManager::onToastEnded));
}

void GamePlayToastManager::onToastEnded(BaseToast* toast) {
  if (getActiveToast() != toast) return;
  _queue.pop_front();
  toast->dispose();
  startNext();
}
