#pragma once

#include <string>

#include "foundation/Value.h"

class Injectable;

// The object that follows a link: any System, mediator or widget that was injected.
using URLContext = Injectable;

// Tells whether the player may follow a link now. If not, `tip` says why in a toast, and `lockTip` on a label.
struct LinkAnswer {
  bool isEnabled = true;
  std::string tip, lockTip;
  explicit operator bool() const { return isEnabled; }
};

// Where a link leads.
class UrlEntry : public Object {
 public:
  virtual LinkAnswer checkEnabled(URLContext&, const Value& /*params*/) const { return {}; }
  virtual void response(URLContext& context, const Value& params, const Value& extraData = {}) = 0;
};
