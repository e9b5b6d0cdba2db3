#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "database/Database.h"
#include "server/core/Record.h"

// Keeps the server's records in a SQLite file. What a request changes is saved as a whole before its
// answer goes out, so a server that stops at any moment has lost nothing.
class Store {
 public:
  // ":memory:" keeps everything as long as the store lives.
  explicit Store(const std::string& path);

  // Nothing when there is none yet.
  Ref<Record> find(const std::string& kind, const std::string& id);
  Ref<Record> findOrMake(const std::string& kind, const std::string& id);

  bool hasChanges() const { return !_changed.empty(); }
  // Saves all changes together with what the function writes, or nothing at all: then it throws.
  void save(const Callback<void()>& more = {});
  void undoChanges();
  // From here on all is read anew from the file, as by a server that starts.
  void forget();

  Database& getDatabase() { return _database; }

 private:
  Ref<Record>& add(const std::string& kind, const std::string& id, Value data);
  void writeRecord(const Record& record);

  Database _database;
  Statement _load, _write, _delete;
  // By kind and id.
  std::unordered_map<std::string, Ref<Record>> _records;
  Record::ChangedRecords _changed;
};
