/*
 * Builds the popup's common frame; without an `onClose`, its button closes the popup with no data.
 */
#include "qel/base/view/QelPopupViewMediator.h"

#include "qel/assets/widgets/PopupNormalWidget.h"

PopupNormalWidget* QelPopupViewMediator::bindFrame(std::string title, Callback<void()> onClose,
                                                   std::source_location where) {
  // `where` is passed on so that it names the caller's line, not this one.
  if (!onClose) onClose = [this] { close(); };
  return bindWidget<PopupNormalWidget>("main.bg", {.title = std::move(title), .onClose = whileAlive(onClose)}, where);
}
