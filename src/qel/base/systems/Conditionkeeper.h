#pragma once

#include <map>
#include <optional>
#include <string>

#include "vosk/Actor.h"

// Knows the conditions of tasks, and those of the table "BeStrongerMaster". A task's condition is {`type`, ...}: the
// type is the key of the text that describes it, and the other fields fill that text. A condition of the table is
// {`value`, `min`} and holds when that value of the player is at least `min`.
class Conditionkeeper : public Actor {
 public:
  static std::string getConditionDesc(const Value& condition);

  // Adds the function that computes a value. The function gets the value's name, such as "bag.IR_ArtiUp", and returns a
  // number or a list of numbers.
  void registerConditionValueFunc(const std::string& name, Callback<Value(const std::string&)> function);
  Value getConditionValue(const std::string& name) const;
  // True if the condition's value, or any number of its list, is at least `min`. A condition without a value always
  // holds.
  bool isReached(const Value& condition) const;

  // Adds a function for a value that is about heroes. It returns the id of the hero with the greatest value, if that is
  // at least `least`, or "" if there is none. Heroes whom the player can't improve now don't count.
  void registerConditionHeroFunc(const std::string& name, Callback<std::string(int64_t least)> function);
  // Returns the id of the hero that the condition is about, "" if no hero fulfils it, or `std::nullopt` if the
  // condition isn't about heroes.
  std::optional<std::string> findHero(const Value& condition) const;

 private:
  std::map<std::string, Callback<Value(const std::string&)>> _functions;
  std::map<std::string, Callback<std::string(int64_t)>, std::less<>> _heroFunctions;
};
