#include "database/DataReader.h"

#include <cmath>
#include <filesystem>
#include <memory>
#include <optional>
#include <stdexcept>
#include <unordered_map>

#include "database/DamagedFile.h"
#include "database/Database.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "foundation/ProgramFolder.h"
#include "foundation/Split.h"

namespace {

constexpr std::string_view kNoHeaders = "Id not in ('Id','DataType')";
constexpr std::string_view kPackedColumn = "FenlockData";
constexpr std::string_view kPackedJoint = "#@#";

const Value kNothing;

struct Hash {
  using is_transparent = void;
  size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};
template <class T>
using ByName = std::unordered_map<std::string, T, Hash, std::equal_to<>>;

enum class FieldType { kString, kNumber, kJson, kBool };

std::optional<FieldType> findType(std::string_view name) {
  if (name == "string") return FieldType::kString;
  if (name == "int" || name == "long" || name == "double") return FieldType::kNumber;
  if (name == "array" || name == "dict" || name == "auto") return FieldType::kJson;
  if (name == "bool") return FieldType::kBool;
  return {};
}

Value readNumber(std::string_view text) {
  Value asText(text);
  int64_t whole = asText.asInt(INT64_MIN);
  if (whole != INT64_MIN && text.find_first_of(".eE") == text.npos) return whole;
  double real = asText.asNumber(NAN);
  return real == real ? Value(real) : Value();
}

Value convert(std::string_view text, FieldType type) {
  switch (type) {
    case FieldType::kString: return text;
    case FieldType::kNumber: return readNumber(text);
    case FieldType::kJson: return parseJson(text);
    case FieldType::kBool: return text == "True";
  }
  return {};
}

class Table {
 public:
  Table(const Database& database, std::string_view name)
      : _database(database),
        _name(name),
        _findRow(database.prepare("select * from " + quoteName(name) + " where Id = ?")) {
    readHeader();
  }

  const Value& find(std::string_view id) {
    if (auto found = _records.find(id); found != _records.end()) return found->second;
    if (_all || id == "Id" || id == "DataType" || id.empty()) return kNothing;
    if (_findRow.bind(1, id).next()) return _records.emplace(id, makeRecord(_findRow)).first->second;
    noteMissing(id);
    return kNothing;
  }

  const Value& all() {
    if (!_all) _all = select("", {});
    return _all;
  }

  Value select(std::string_view condition, std::initializer_list<Value> values) {
    Value result = Value::map();
    Statement rows = prepare("*", condition, values);
    while (rows.next()) {
      std::string id(rows.text(0));
      auto [place, isNew] = _records.try_emplace(id);
      if (isNew) place->second = makeRecord(rows);
      result.set(id, place->second);
    }
    return result;
  }

  std::vector<std::string> ids(std::string_view condition, std::initializer_list<Value> values) {
    std::vector<std::string> result;
    Statement rows = prepare("Id", condition, values);
    while (rows.next()) result.emplace_back(rows.text(0));
    return result;
  }

 private:
  struct Field {
    std::string name;
    FieldType type;
  };

  // Remembers that there is no such record, since the game looks for the same few again and again. The number is
  // limited because players can make a server ask for any id.
  void noteMissing(std::string_view id) {
    constexpr size_t kLongestId = 40, kMostIds = 1000;
    if (id.size() > kLongestId || _missingCount == kMostIds) return;
    ++_missingCount;
    _records.emplace(id, Value());
  }

  Statement prepare(const char* columns, std::string_view condition, std::initializer_list<Value> values) const {
    std::string sql = StringFormat("select {} from {} where {}", columns, quoteName(_name), kNoHeaders);
    // In parentheses, so that an "or" can't let the header rows through.
    if (!condition.empty()) sql += " and (" + std::string(condition) + ")";
    Statement rows = _database.prepare(sql + " order by rowid");
    int place = 0;
    for (const Value& value : values) rows.bind(++place, value);
    return rows;
  }

  // Returns the cells of a row. In a packed table, the second column holds them all, joined into one text; the id comes
  // last.
  std::vector<std::string> readCells(const Statement& row) const {
    std::vector<std::string> cells;
    if (_isPacked) {
      cells = split(row.text(1), kPackedJoint);
      cells.resize(_fields.empty() ? cells.size() : _fields.size() - 1);
      cells.emplace_back(row.text(0));
    } else {
      for (int i = 0; i < row.getColumnCount(); ++i) cells.emplace_back(row.text(i));
    }
    return cells;
  }

  void readHeader() {
    _isPacked = _findRow.getColumnCount() > 1 && _findRow.getColumnName(1) == kPackedColumn;
    std::vector<std::string> names = readHeaderRow("Id"), types = readHeaderRow("DataType");
    (_isPacked ? names.back() : names.front()) = "Id";
    (_isPacked ? types.back() : types.front()) = "string";
    types.resize(names.size());
    for (size_t i = 0; i < names.size(); ++i) {
      std::optional<FieldType> type = findType(types[i]);
      if (!type)
        throw std::runtime_error(StringFormat("invalid type:{},tableName:{},key:{}", types[i], _name, names[i]));
      _fields.push_back({names[i], *type});
    }
  }

  std::vector<std::string> readHeaderRow(const char* id) {
    _findRow.bind(1, id);
    if (!_findRow.next()) throw std::runtime_error(StringFormat("table {} has no row \"{}\"", _name, id));
    return readCells(_findRow);
  }

  Value makeRecord(const Statement& row) const {
    Value record = Value::map();
    if (_isPacked) {
      std::vector<std::string> cells = readCells(row);
      for (size_t i = 0; i < _fields.size(); ++i) record.set(_fields[i].name, convert(cells[i], _fields[i].type));
    } else {
      for (size_t i = 0; i < _fields.size(); ++i)
        record.set(_fields[i].name, convert(row.text(static_cast<int>(i)), _fields[i].type));
    }
    record.markAsRecord(_name);
    return record;
  }

  const Database& _database;
  std::string _name;
  Statement _findRow;
  std::vector<Field> _fields;
  bool _isPacked = false;
  ByName<Value> _records;
  size_t _missingCount = 0;
  // The whole table by id, or `Value()` until somebody asks for it.
  Value _all;
};

struct Source {
  std::string path;
  std::unique_ptr<Database> database;
  ByName<std::unique_ptr<Table>> tables;
  ByName<bool> exists;  // whether there is a table, by the names that were asked for
};

Source& source() {
  static Source instance;
  return instance;
}

std::unique_ptr<Database> open(const std::string& path) {
  try {
    auto database = std::make_unique<Database>(path, Database::Mode::kRead);
    // The pages needn't be cached by SQLite, since each record is read once and then kept here.
    database->execute("pragma cache_size = -256");
    // An empty file, such as a copy that broke off at once, would pass for a database without tables.
    if (std::filesystem::file_size(path) > 0) return database;
  } catch (const DamagedFile&) {
  }
  throw std::runtime_error(path + " is damaged. Copy it anew, with the whole folder that it lies in.");
}

const Database& database() {
  if (!source().database) source().database = open(DataReader::getDBFilePath());
  return *source().database;
}

Table& table(std::string_view name) {
  auto& tables = source().tables;
  if (auto found = tables.find(name); found != tables.end()) return *found->second;
  if (!DataReader::hasTable(name)) throw std::runtime_error("no such db table:" + std::string(name));
  return *tables.emplace(name, std::make_unique<Table>(database(), name)).first->second;
}

}  // namespace

const Value& DataReader::getRecordById(std::string_view name, const RecordId& id) {
  return table(name).find(id.text());
}

const Value& DataReader::requireRecordById(std::string_view name, const RecordId& id) {
  const Value& record = getRecordById(name, id);
  if (!record)
    throw std::runtime_error(StringFormat("[DataReader] No record: (table=\"{}\", id=\"{}\")", name, id.text()));
  return record;
}

const Value& DataReader::getDataByNameIdAndKey(std::string_view name, const RecordId& id, std::string_view key) {
  return getRecordById(name, id)[key];
}

const Value& DataReader::getConfigValue(std::string_view name) {
  return getDataByNameIdAndKey("ConfigValue", name, "content");
}

const Value& DataReader::requireDataByNameIdAndKey(std::string_view name, const RecordId& id, std::string_view key) {
  const Value& field = requireRecordById(name, id)[key];
  if (!field)
    throw std::runtime_error(
        StringFormat("[DataReader] No record field: (table=\"{}\", id=\"{}\", key=\"{}\")", name, id.text(), key));
  return field;
}

const Value& DataReader::getDataTable(std::string_view name) { return table(name).all(); }

std::vector<std::string> DataReader::getKeysOfTable(std::string_view name) { return table(name).ids("", {}); }

size_t DataReader::getCountOfRecord(std::string_view name) { return getKeysOfTable(name).size(); }

Value DataReader::getRecordsByConditionStr(std::string_view name, std::string_view condition,
                                           std::initializer_list<Value> values) {
  return table(name).select(condition, values);
}

std::vector<std::string> DataReader::getIdsByIdConditionStr(std::string_view name, std::string_view condition,
                                                            std::initializer_list<Value> values) {
  return table(name).ids(condition, values);
}

bool DataReader::hasTable(std::string_view name) {
  auto& exists = source().exists;
  if (auto found = exists.find(name); found != exists.end()) return found->second;
  return exists.emplace(name, database().hasTable(name)).first->second;
}

void DataReader::setDBFilePath(const std::string& path) {
  source() = Source();
  source().path = path;
}

const std::string& DataReader::getDBFilePath() {
  std::string& path = source().path;
  if (path.empty()) path = findProgramData("gameConfig.db");
  return path;
}
