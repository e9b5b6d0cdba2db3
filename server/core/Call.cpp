#include "server/core/Call.h"

#include "database/DataReader.h"
#include "foundation/Utf8.h"

std::string Parameters::text(std::string_view name, size_t longest) const {
  const Value& value = _params[name];
  // Ids may come as numbers.
  std::string text = value.isNumber() ? value.asText() : std::string(value.text());
  require(!text.empty() && isUtf8(text) && utf8Length(text) <= longest);
  return text;
}

int64_t Parameters::integer(std::string_view name, int64_t least, int64_t most) const {
  const Value& value = _params[name];
  require(value.isNumber() || value.isText());
  int64_t number = value.asInt(INT64_MIN);
  require(number != INT64_MIN && number >= least && number <= most);
  if (name == "count") _checkedCount = number;
  return number;
}

const Value& Parameters::list(std::string_view name, size_t longest) const {
  const Value& value = _params[name];
  require(value.isList() && value.size() <= longest);
  return value;
}

const Value& Parameters::map(std::string_view name, size_t longest) const {
  const Value& value = _params[name];
  require(value.isMap() && value.size() <= longest);
  return value;
}

const Value& Parameters::record(std::string_view table, std::string_view name) const {
  const Value& record = DataReader::getRecordById(table, text(name));
  require(!record.isNothing());
  return record;
}
