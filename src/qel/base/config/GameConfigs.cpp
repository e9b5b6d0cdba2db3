/*
 * Keeps all settings in one function-local static, created at first use, so the order of static
 * initialisation across files doesn't matter.
 */
#include "qel/base/config/GameConfigs.h"

namespace {

Value& all() {
  static Value values;
  return values;
}

}  // namespace

bool GameConfigs::isOn(std::string_view name) { return all()[name].isOn(); }
const Value& GameConfigs::get(std::string_view name) { return all()[name]; }
void GameConfigs::set(std::string_view name, Value value) { all().set(name, std::move(value)); }
void GameConfigs::clear() { all() = Value(); }
