#pragma once

#include <string>

#include "foundation/Callback.h"
#include "foundation/Value.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/ViewEvents.h"

// Returns the event that asks the player to confirm something. The map's questions are alerts with view names of their
// own.
inline PopupEvent WOFQuestion(std::string_view viewName, const std::string& title, const std::string& content,
                              Callback<void()> onSure) {
  const Value data = Value::map({{"title", title}, {"content", content}, {"cancelBtn", Value::map()}});
  return PopupEvent(viewName, data, [onSure](const Value& answer) {
    if (isConfirmed(answer)) onSure();
  });
}
