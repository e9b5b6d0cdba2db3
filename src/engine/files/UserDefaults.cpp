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

bool gIsSaving = true;

Store& store() {
  static Store instance;
  return instance;
}

struct Player {
  std::string id, number;
};

Player& player() {
  static Player instance;
  return instance;
}

std::string toStoredKey(std::string_view key) {
  const size_t at = player().number.empty() ? key.npos : key.find(player().id);
  std::string stored(key);
  return at == key.npos ? stored : stored.insert(at, player().number + "/");
}

const Value& get(std::string_view key) { return store().values[toStoredKey(key)]; }

void set(std::string_view key, Value value) {
  const Value& old = get(key);
  if (old.getKind() == value.getKind() && old == value) return;
  store().values.set(toStoredKey(key), std::move(value));
  store().changed = true;
}

}  // namespace

namespace UserDefaults {

std::string getText(std::string_view key, std::string_view otherwise) {
  const Value& value = get(key);
  return value ? value.asText() : std::string(otherwise);
}
int64_t getInt(std::string_view key, int64_t otherwise) { return get(key).asInt(otherwise); }
bool getFlag(std::string_view key, bool otherwise) { return get(key).asFlag(otherwise); }

void setText(std::string_view key, std::string_view value) { set(key, value); }
void setInt(std::string_view key, int64_t value) { set(key, value); }
void setFlag(std::string_view key, bool value) { set(key, value); }

void erase(std::string_view key) {
  if (!get(key)) return;
  store().values.erase(toStoredKey(key));
  store().changed = true;
}

void tellApart(std::string_view playerId, std::string_view number) {
  player() = {std::string(playerId), playerId.empty() ? "" : std::string(number)};
}

void flush() {
  if (!gIsSaving || !store().changed || Files::getWritablePath().empty()) return;
  // This comes first, so that a full disk isn't tried again in every frame. The next change writes all settings anew.
  store().changed = false;
  Files::write(kFile, writeJson(store().values));
}

void stopSaving() { gIsSaving = false; }

void reload() { store() = Store(); }

}  // namespace UserDefaults
