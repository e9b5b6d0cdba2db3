#pragma once

#include <string>

#include "foundation/Value.h"

class Injectable;

// Whoever follows a link: any System, mediator or widget that was injected.
using URLContext = Injectable;

// Whether the player may follow a link now, and if not, why.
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
