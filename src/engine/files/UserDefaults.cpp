#include "engine/files/UserDefaults.h"

#include "engine/files/Files.h"
#include "foundation/Json.h"
#include "foundation/Log.h"

namespace {

constexpr const char* kFile = "userDefaults.json";

struct Store {
  Value values = Value::map();
  bool changed = false;

  Store() {
    auto text = Files::getWritablePath().empty() ? std::nullopt : Files::readText(Files::getWritablePath() + kFile);
    if (!text) return;
    std::string problem;
    Value read = parseJson(*text, &problem);
    if (read.isMap()) {
      values = std::move(read);
      return;
    }
    std::string copy = std::string(kFile) + ".broken";
    logError("{}{}: {}. Starting with default settings; the old ones are kept in {}", Files::getWritablePath(), kFile,
             problem.empty() ? "not a JSON object" : problem, copy);
    Files::write(copy, *text);
  }
};

Store& store() {
  static Store instance;
  return instance;
}

void set(std::string_view key, Value value) {
  const Value& old = store().values[key];
  if (old.getKind() == value.getKind() && old == value) return;
  store().values.set(key, std::move(value));
  store().changed = true;
}

}  // namespace

namespace UserDefaults {

std::string getText(std::string_view key, std::string_view otherwise) {
  const Value& value = store().values[key];
  return value ? value.asText() : std::string(otherwise);
}
int64_t getInt(std::string_view key, int64_t otherwise) { return store().values[key].asInt(otherwise); }
bool getFlag(std::string_view key, bool otherwise) { return store().values[key].asFlag(otherwise); }

void setText(std::string_view key, std::string_view value) { set(key, value); }
void setInt(std::string_view key, int64_t value) { set(key, value); }
void setFlag(std::string_view key, bool value) { set(key, value); }

void erase(std::string_view key) {
  if (!store().values.has(key)) return;
  store().values.erase(key);
  store().changed = true;
}

void flush() {
  if (!store().changed || Files::getWritablePath().empty()) return;
  store().changed = false;
  Files::write(kFile, writeJson(store().values));
}

void reload() { store() = Store(); }

}  // namespace UserDefaults
