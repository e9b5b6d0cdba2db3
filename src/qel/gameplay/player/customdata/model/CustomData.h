#pragma once

#include <string>

#include "foundation/Value.h"

// A flag's group. `kGuide` is for guides that the player has finished, `kGlobal` for everything else.
enum class PrefixType { kGlobal, kGuide };

// The game's copy of the flags that the server keeps for the player.
class CustomData : public Object {
 public:
  // Returns the name by which the server knows a flag, such as "global#ChangeName".
  static std::string toServerKey(PrefixType type, std::string_view key);

  // Replaces all flags by the server's.
  void sync(const Value& data) { _values = data; }
  // Sets a flag, or removes it if `value` is `Value()`.
  void setValue(std::string_view serverKey, const Value& value);
  const Value& getValue(std::string_view serverKey) const { return _values[serverKey]; }
  // Returns all flags of a group, by their keys without the prefix.
  Value getValuesByType(PrefixType type) const;

 private:
  Value _values = Value::map();
};
