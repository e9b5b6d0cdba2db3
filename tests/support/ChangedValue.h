#pragma once

#include <string_view>
#include <utility>

#include "database/DataReader.h"

// Changes a value in the game tables for as long as this object lives, for game and server alike. Objects that were
// built from the old value before keep it.
class ChangedValue {
 public:
  ChangedValue(const Value& place, Value value) : _place(const_cast<Value&>(place)) {
    _before = std::exchange(_place, std::move(value));
  }
  ChangedValue(const ChangedValue&) = delete;
  ~ChangedValue() { _place = _before; }

 private:
  Value& _place;
  Value _before;
};

class ChangedConstant : public ChangedValue {
 public:
  ChangedConstant(std::string_view name, Value value)
      : ChangedValue(DataReader::getConfigValue(name), std::move(value)) {}
};

class ChangedCell {
 public:
  ChangedCell(std::string_view table, std::string_view id, std::string_view column, const Value& value)
      : _inTable(DataReader::getDataTable(table)[id],
                 Value(DataReader::requireRecordById(table, id)).set(column, value)),
        _alone(DataReader::getRecordById(table, id), DataReader::getDataTable(table)[id]) {}

 private:
  // `DataReader` keeps a record twice: in its table, and by itself.
  ChangedValue _inTable, _alone;
};
