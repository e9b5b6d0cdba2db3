#pragma once

#include <map>
#include <optional>
#include <string>

#include "vosk/Actor.h"

// Conditions of tasks and guides as tables hold them: {`type`, ...}. The type names the text that shows
// the condition, the other fields fill it. With `value` and `min` it compares a value of the player.
class Conditionkeeper : public Actor {
 public:
  static std::string getConditionDesc(const Value& condition);

  // Values are computed by whoever owns them; the function gets the name, such as "bag.IR_ArtiUp". It
  // gives a number or a list of numbers.
  void registerConditionValueFunc(const std::string& name, Callback<Value(const std::string&)> function);
  Value getConditionValue(const std::string& name) const;
  // Whether the value, or any number of its list, is at least `min`. A condition without a value holds.
  bool isReached(const Value& condition) const;

  // Some values speak of heroes. The function gives the one for whom something can be done about it, if the value is
  // at least so much for him; "" for nobody.
  void registerConditionHeroFunc(const std::string& name, Callback<std::string(int64_t least)> function);
  // Nothing for a condition that speaks of no hero.
  std::optional<std::string> findHero(const Value& condition) const;

 private:
  std::map<std::string, Callback<Value(const std::string&)>> _functions;
  std::map<std::string, Callback<std::string(int64_t)>, std::less<>> _heroFunctions;
};
