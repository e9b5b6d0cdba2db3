#pragma once

#include <string>

#include "foundation/Value.h"

// Whose flags they are: any feature's, or those of completed guides.
enum class PrefixType { kGlobal, kGuide };

// The client's copy of the flags that the server keeps for the player.
class CustomData : public Object {
 public:
  // How the server names a flag: "global#ChangeName".
  static std::string toServerKey(PrefixType type, std::string_view key);

  // The server's map; replaces all.
  void sync(const Value& data) { _values = data; }
  // Nothing removes the flag.
  void setValue(std::string_view serverKey, const Value& value);
  const Value& getValue(std::string_view serverKey) const { return _values[serverKey]; }
  // Key without prefix to value.
  Value getValuesByType(PrefixType type) const;

 private:
  Value _values = Value::map();
};
