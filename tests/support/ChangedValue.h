#pragma once

#include <string_view>
#include <utility>

#include "database/DataReader.h"

// Something in the game tables has another value while this lives, for game and server. What was built from it
// before stays as it is.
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
  // A record is kept in both ways.
  ChangedValue _inTable, _alone;
};
