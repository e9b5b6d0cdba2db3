#pragma once

#include "qel/base/view/ViewEvents.h"
#include "vosk/PopupViewMediator.h"

class PopupNormalWidget;

// Base of popups. The scene calls, in this order: `onRegister`, `adjustLayout`, `enterWithData` and the hooks around
// the enter transition; after `close` the hooks around the exit transition, `onRemove` and `onDispose`.
class QelPopupViewMediator : public PopupViewMediator {
 protected:
  // Puts the common frame with title and close button on the empty node "main.bg". The button closes the popup, or
  // calls `onClose` instead if there is one.
  PopupNormalWidget* bindFrame(std::string title, Callback<void()> onClose = {},
                               std::source_location where = std::source_location::current());
};
