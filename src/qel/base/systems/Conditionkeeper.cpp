#include "qel/base/systems/Conditionkeeper.h"

#include <algorithm>

#include "foundation/Log.h"
#include "qel/base/text/Strings.h"

std::string Conditionkeeper::getConditionDesc(const Value& condition) {
  return Strings::newTemplate(condition["type"].asText()).stringify(condition, condition["params"]);
}

void Conditionkeeper::registerConditionValueFunc(const std::string& name,
                                                 Callback<Value(const std::string&)> function) {
  _functions[name] = std::move(function);
}

Value Conditionkeeper::getConditionValue(const std::string& name) const {
  auto found = _functions.find(name);
  if (found != _functions.end()) return found->second(name);
  logError("nobody gives the condition value \"{}\"; see Conditionkeeper::registerConditionValueFunc", name);
  return {};
}

bool Conditionkeeper::isReached(const Value& condition) const {
  if (!condition.has("value")) return true;
  Value value = getConditionValue(condition["value"].asText());
  int64_t least = condition["min"].asInt();
  if (!value.isList()) return value.asInt() >= least;
  return std::any_of(value.items().begin(), value.items().end(), [&](const Value& v) { return v.asInt() >= least; });
}

void Conditionkeeper::registerConditionHeroFunc(const std::string& name, Callback<std::string(int64_t)> function) {
  _heroFunctions[name] = std::move(function);
}

std::optional<std::string> Conditionkeeper::findHero(const Value& condition) const {
  const auto found = _heroFunctions.find(condition["value"].text());
  if (found == _heroFunctions.end()) return {};
  return found->second(condition["min"].asInt());
}
