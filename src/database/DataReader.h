#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "database/RecordId.h"
#include "foundation/Value.h"

// Reads the game tables in "gameConfig.db": records by table and id, each a map from field name to value with its own
// id as "Id". A record is read at its first lookup and kept from then on.
//
// Asking for a table that the file lacks throws. A missing record is `Value()`, and so is an empty cell in a column of
// numbers or JSON; the `require...` functions throw instead. A column that the table lacks reads as `Value()`, too, but
// an error is logged: where tables differ, ask `record.has("Icon")` first.
namespace DataReader {

const Value& getRecordById(std::string_view table, const RecordId& id);
const Value& requireRecordById(std::string_view table, const RecordId& id);
const Value& getDataByNameIdAndKey(std::string_view table, const RecordId& id, std::string_view key);
const Value& requireDataByNameIdAndKey(std::string_view table, const RecordId& id, std::string_view key);
// Returns a game constant: the field "content" of the record with that name in the table "ConfigValue".
const Value& getConfigValue(std::string_view name);

// Returns all records by id, in the table's order.
const Value& getDataTable(std::string_view table);
std::vector<std::string> getKeysOfTable(std::string_view table);
size_t getCountOfRecord(std::string_view table);

// Returns the records that fulfil an SQL condition over the columns. Each "?" stands for the next value:
// `getRecordsByConditionStr("Item", "Quality >= ? and Type = ?", {3, type})`.
Value getRecordsByConditionStr(std::string_view table, std::string_view condition,
                               std::initializer_list<Value> values = {});
std::vector<std::string> getIdsByIdConditionStr(std::string_view table, std::string_view condition,
                                                std::initializer_list<Value> values = {});

bool hasTable(std::string_view table);

// Sets the file of the tables; the default lies beside the program. Forgets all that was read, even if the path is the
// same.
void setDBFilePath(const std::string& path);
const std::string& getDBFilePath();

}  // namespace DataReader
