#pragma once

#include <deque>

#include "qel/utils/toast/BaseToast.h"

// Shows game-play toasts one at a time, in the order in which they came.
class GamePlayToastManager : public Object {
 public:
  void showToast(Node* layer, Size frame, const Ref<BaseToast>& toast, const ToastOptions& options = {});
  // Ends the toast on show; the next one follows.
  void removeToast();
  BaseToast* getActiveToast() const { return _queue.empty() ? nullptr : _queue.front().get(); }

 private:
  void startNext();
  void onToastEnded(BaseToast* toast);

  // The toasts that haven't ended yet. The first one is on show.
  std::deque<Ref<BaseToast>> _queue;
};
