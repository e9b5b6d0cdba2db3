#pragma once

#include "foundation/Event.h"
#include "qel/utils/toast/BaseToast.h"

class BaseWidget;

DEFINE_EVENT(EVT_SHOW_TOAST);
DEFINE_EVENT(EVT_HIDE_TIP);  // something else is to be read there
DEFINE_EVENT(EVT_SHOW_GANEPLAYTOAST);

// Brings a toast to the scene's layers.
class ToastEvent : public Event {
 public:
  ToastEvent(EventType type, const Ref<BaseToast>& toast, const ToastOptions& options)
      : Event(type), _toast(toast), _options(options) {}
  const Ref<BaseToast>& getToast() const { return _toast; }
  const ToastOptions& getOptions() const { return _options; }

 private:
  Ref<BaseToast> _toast;
  ToastOptions _options;
};

// The message after a click or an answer: `dispatch(ShowTipEvent(Strings::get("Mail_Claimed")))`. Plain text
// or markup. Its sound plays at once.
ToastEvent ShowTipEvent(std::string_view tip, const ToastOptions& options = {});
// Panels of the feature's own, one after the other; the second stays until its view is removed.
ToastEvent GamePlayToastEvent(BaseWidget* widget, const ToastOptions& options = {});
ToastEvent DateBattleToastEvent(BaseWidget* widget);

// The tip's node: its text on a background as wide as it needs.
Ref<Node> tipView(std::string_view text);
