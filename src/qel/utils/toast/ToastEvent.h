#pragma once

#include "foundation/Event.h"
#include "qel/utils/toast/BaseToast.h"

class BaseWidget;

DEFINE_EVENT(EVT_SHOW_TOAST);
DEFINE_EVENT(EVT_HIDE_TIP);  // ends the tip on show, since it would cover what is to be read now
DEFINE_EVENT(EVT_SHOW_GANEPLAYTOAST);

// Shows a toast in the layers of the scene.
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

// Shows a message after a click or an answer: `dispatch(ShowTipEvent(Strings::get("Mail_Claimed")))`. The text may be
// plain or markup. The sound plays at once, when this function is called.
ToastEvent ShowTipEvent(std::string_view tip, const ToastOptions& options = {});
// Show panels that a feature has made, one after the other. The panel of `DateBattleToastEvent` stays until its view is
// removed.
ToastEvent GamePlayToastEvent(BaseWidget* widget, const ToastOptions& options = {});
ToastEvent DateBattleToastEvent(BaseWidget* widget);

// Returns the node of a tip: the text, on a background that is wide enough for it.
Ref<Node> tipView(std::string_view text);
