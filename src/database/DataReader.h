#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "database/RecordId.h"
#include "foundation/Value.h"

// The game tables in "gameConfig.db": records by table and id, each a map from field name to value
// with its own id as "Id". A record is made on its first lookup and shared from then on.
//
// A table that the file lacks throws; a missing record or an empty cell reads as nothing. So does a column that
// the table lacks, with an error in the log: where tables differ, ask `record.has("Icon")` first.
namespace DataReader {

const Value& getRecordById(std::string_view table, const RecordId& id);
const Value& requireRecordById(std::string_view table, const RecordId& id);
const Value& getDataByNameIdAndKey(std::string_view table, const RecordId& id, std::string_view key);
const Value& requireDataByNameIdAndKey(std::string_view table, const RecordId& id, std::string_view key);
// A game constant: the field "content" of "ConfigValue".
const Value& getConfigValue(std::string_view name);

// All records by id, in the table's order.
const Value& getDataTable(std::string_view table);
std::vector<std::string> getKeysOfTable(std::string_view table);
size_t getCountOfRecord(std::string_view table);

// The records for which an SQL condition over the columns holds. Each "?" stands for the next value:
// `getRecordsByConditionStr("Item", "Quality >= ? and Type = ?", {3, type})`.
Value getRecordsByConditionStr(std::string_view table, std::string_view condition,
                               std::initializer_list<Value> values = {});
std::vector<std::string> getIdsByIdConditionStr(std::string_view table, std::string_view condition,
                                                std::initializer_list<Value> values = {});

bool hasTable(std::string_view table);

// Beside the program unless set. Setting it, also to the same file, forgets everything that was read.
void setDBFilePath(const std::string& path);
const std::string& getDBFilePath();

}  // namespace DataReader
