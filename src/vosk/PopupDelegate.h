#pragma once

#include <string_view>
#include <utility>
#include <vector>

#include "foundation/Value.h"

// Whoever opened a popup, and hears what became of it.
//
//   ViewEvent(EVT_SHOW_POPUP, "alertView", options, data, bind(&ShopMediator::onAnswered))
//   ... PopupDelegate(whileAlive([this](const Value& answer) { ... })).on("onLeave", ...)
class PopupDelegate {
 public:
  using Handler = Callback<void(const Value&)>;

  PopupDelegate() = default;
  // `willClose` runs once, before the popup goes, with what it was closed with.
  template <class F, class = std::enable_if_t<std::is_invocable_v<F&, const Value&>>>
  PopupDelegate(F willClose) {
    on("willClose", std::move(willClose));
  }
  // An answer to something else that the popup offers, by the name that the popup calls.
  PopupDelegate& on(std::string_view name, Handler handler) {
    _handlers.emplace_back(name, std::move(handler));
    return *this;
  }

  // False when the opener has no such handler.
  bool tell(std::string_view name, const Value& data = {}) const {
    for (const auto& [known, handler] : _handlers)
      if (known == name) return handler(data), true;
    return false;
  }

 private:
  std::vector<std::pair<std::string_view, Handler>> _handlers;
};
