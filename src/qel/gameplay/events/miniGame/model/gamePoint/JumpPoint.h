#pragma once

#include <string>

#include "foundation/Ref.h"
#include "foundation/Value.h"
#include "qel/base/config/ConfigReader.h"

// The level of the jump game: a row of "MiniJumpPoint".
class JumpPoint : public Object {
 public:
  explicit JumpPoint(const std::string& id) : _config(ConfigReader::requireRecordById("MiniJumpPoint", id)) {}

  const Value& getItems() const { return _config["Items"]; }

 private:
  Value _config;
};
