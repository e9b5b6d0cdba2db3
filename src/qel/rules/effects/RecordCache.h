#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

#include "database/DataReader.h"

// The records of a table in typed form. Each is made when it is first asked for, and kept for good.
template <class T>
class RecordCache {
 public:
  explicit RecordCache(const char* table) : _table(table) {}

  // Returns null if the table has no such record.
  const T* find(std::string_view id) {
    if (const auto known = _made.find(id); known != _made.end()) return known->second.get();
    const Value& record = DataReader::getRecordById(_table, id);
    if (!record) return nullptr;
    return _made.emplace(id, std::make_unique<T>(record)).first->second.get();
  }

 private:
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  const char* _table;
  std::unordered_map<std::string, std::unique_ptr<T>, Hash, std::equal_to<>> _made;
};
