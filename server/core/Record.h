#pragma once

#include <initializer_list>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

class GameServer;

// Where something stands in a record: "bag.items.IR_Gold.count", "teams.0.name". Keys that come from outside
// may hold dots; name the parts one by one then: {"customData", key}.
class RecordPath {
 public:
  RecordPath(std::string_view path);
  RecordPath(const char* path) : RecordPath(std::string_view(path)) {}
  RecordPath(const std::string& path) : RecordPath(std::string_view(path)) {}
  RecordPath(std::initializer_list<std::string_view> parts) : _parts(parts) {}

  const std::vector<std::string_view>& getParts() const { return _parts; }
  // One step further. A path doesn't own its texts.
  RecordPath operator/(std::string_view part) const;
  RecordPath with(std::string_view placeholder, std::string_view part) const;

 private:
  std::vector<std::string_view> _parts;
};

// What stood at a place of a record when it was read. It is a copy, and so is each part of it: later changes of
// the record leave it as it is, also behind a `const Value&`. Give it a name to walk its items or entries.
class RecordValue : public Value {
 public:
  explicit RecordValue(const Value& value) : Value(value) {}

  template <class Key>
  RecordValue operator[](const Key& key) const {
    return RecordValue(Value::operator[](key));
  }
};

// A document of the server, such as a player. It notes every change, so that the store can save it and
// the next answer tells the player's game. Only the store makes records.
class Record : public Object {
 public:
  // The first part of the way to it in changes: "player".
  const std::string& getKind() const { return _kind; }
  const std::string& getId() const { return _id; }
  // Whose store it lies in.
  GameServer& getServer() const;
  RecordValue getData() const { return RecordValue(_data); }

  RecordValue operator[](std::string_view key) const { return RecordValue(_data[key]); }
  // Nothing when any part of the way is missing.
  RecordValue get(const RecordPath& path) const;
  // Makes the maps on the way. In a list it takes the number of an item, or the next free one, and throws at
  // anything else. The player's game is told a changed list as a whole.
  void set(const RecordPath& path, Value value);
  // The same, but only if it differs.
  void update(const RecordPath& path, const Value& value);
  // Gives the new number.
  int64_t add(const RecordPath& path, int64_t count);
  // The player's game hears of it among the deletions.
  void erase(const RecordPath& path);
  // The same for entries whose end is told by "$nil" in their place, such as items of the bag.
  void eraseAsNil(const RecordPath& path);
  // The store has no such record any more.
  void clear();

  // What changed since the last time, as answers carry it: {`d`, `del`}, each only when there is any.
  Value takeChanges();
  // The next changes are told as if everything were new.
  void tellAll() { _diff = _data; }
  // The top-level keys that have changed since this was last asked, or since the last save.
  std::vector<std::string> takeFreshKeys();
  bool hasFreshKeys() const { return !_freshKeys.empty(); }

 private:
  friend class Store;
  using ChangedRecords = std::vector<Ref<Record>>;
  Record(std::string kind, std::string id, Value data, ChangedRecords& changed, GameServer* server)
      : _kind(std::move(kind)), _id(std::move(id)), _data(std::move(data)), _changed(changed), _server(server) {}
  void change(const RecordPath& path);
  // Erases what lies in a list; false when the way leads through none.
  bool eraseInList(const RecordPath& path);
  // Only players have a game that hears of changes.
  bool isTold() const { return _kind == "player"; }
  void forgetChanges();
  // How it was, should the request be refused.
  void remember();

  const std::string _kind, _id;
  Value _data;
  Value _diff, _deleted;

  // Since the last save.
  struct Before {
    Value data, diff, deleted;
  };
  std::optional<Before> _before;
  ChangedRecords& _changed;
  std::set<std::string, std::less<>> _changedKeys, _freshKeys;
  GameServer* _server;
};
