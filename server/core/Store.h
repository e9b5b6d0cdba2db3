#pragma once

#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "database/Database.h"
#include "database/FileLock.h"
#include "server/core/BoardTable.h"
#include "server/core/Record.h"

// Keeps the server's records in a SQLite file. What a request changes is saved as a whole before its
// answer goes out, so a server that stops at any moment has lost nothing.
class Store {
 public:
  // ":memory:" keeps everything as long as the store lives. A file belongs to one store at a time; one that another
  // has, that is damaged or can't be written throws a text for people, and stays as it is.
  explicit Store(const std::string& path, GameServer* server = nullptr);

  // Nothing when there is none yet.
  Ref<Record> find(const std::string& kind, const std::string& id);
  Ref<Record> findOrMake(const std::string& kind, const std::string& id);

  // Only these top-level keys (eight at most) of a record, without reading all of it; an empty map when there is none.
  Value glance(const std::string& kind, const std::string& id, std::span<const std::string_view> keys);
  // Of all saved records of a kind; or of those whose top-level key holds a number up to `most`. Both walk them all.
  std::vector<std::string> findIds(const std::string& kind);
  std::vector<std::string> findIds(const std::string& kind, const std::string& key, int64_t most);

  BoardTable& getBoards() { return _boards; }

  bool hasChanges() const { return !_changed.empty() || _boards.hasChanges(); }
  const std::vector<Ref<Record>>& getChanged() const { return _changed; }
  // Saves all changes together with what the function writes, or nothing at all: then it throws.
  void save(const Callback<void()>& more = {});
  void undoChanges();
  // From here on all is read anew from the file, as by a server that starts.
  void forget();
  // Memory holds only what is in use: a record that nobody holds can go, and is read again when it is asked for. Not
  // within a request, whose code may still look at it.
  void letGo(const std::string& kind, const std::string& id);
  // The server calls this each second; what nobody has asked for in half a minute goes.
  void letIdleOnesGo();

  // A file that a server may have open, and a record's key in it. The server sees the change once it has let go of the
  // record.
  static Database openBesideServer(const std::string& path);
  static Value readInFile(const std::string& path, const std::string& kind, const std::string& id,
                          const std::string& key);
  static void writeInFile(const std::string& path, const std::string& kind, const std::string& id,
                          const std::string& key, const Value& value);

  Database& getDatabase() { return _database; }

 private:
  struct Known {
    Ref<Record> record;
    int idleSeconds = 0;
  };

  Record* findKnown(const std::string& kind, const std::string& id);
  Ref<Record> add(const std::string& kind, const std::string& id, Value data);
  void writeRecord(const Record& record);
  void writeRow(const std::string& kind, const std::string& id, const std::string& key, const Value& value);
  void splitOlderRows();

  std::optional<FileLock> _lock;
  Database _database;
  GameServer* _server;
  Statement _load, _loadKeys, _loadParts, _write, _delete;
  BoardTable _boards;
  // By kind and id.
  std::unordered_map<std::string, Known> _records;
  Record::ChangedRecords _changed;
};
