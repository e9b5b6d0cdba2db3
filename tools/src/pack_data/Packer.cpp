#include "Packer.h"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <sstream>

#include "CsvFile.h"
#include "database/Database.h"
#include "foundation/Json.h"
#include "foundation/Similar.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* kTexts = "Text_EN";
const std::vector<std::string> kTypes = {"string", "int", "long", "double", "bool", "array", "dict", "auto"};

std::string readFile(const fs::path& file) {
  std::stringstream content;
  content << std::ifstream(file, std::ios::binary).rdbuf();
  return content.str();
}

bool isNumber(const std::string& type) { return type == "int" || type == "long" || type == "double"; }

}  // namespace

bool Packer::read() {
  std::vector<fs::path> files;
  for (const auto& entry : fs::recursive_directory_iterator(_folder))
    if (entry.is_regular_file()) files.push_back(entry.path());
  std::sort(files.begin(), files.end());
  for (const fs::path& file : files) {
    _file = fs::relative(file, _folder.parent_path()).generic_string();
    fs::path name = fs::relative(file, _folder);
    if (name.extension() == ".csv" && *name.begin() == "tables") readTable(file);
    const bool isText = *name.begin() == "texts";
    // The other languages are packed into files of their own.
    if (name.extension() == ".csv" && isText && *++name.begin() == "en") readTexts(file);
    if (name.extension() == ".json" && !isText) readJsonFile(file, name.replace_extension().generic_string());
  }
  fillTexts();
  followReferences();
  return _problems == 0;
}

void Packer::tell(const Place& place, const std::string& problem) {
  ++_problems;
  std::fprintf(stderr, "%s:%d: %s\n", place.file.c_str(), place.line, problem.c_str());
}

void Packer::readTable(const fs::path& file) {
  std::string stem = file.filename().string();
  Table& table = _tables[stem.substr(0, stem.find('.'))];
  std::vector<CsvRow> rows = readCsv(readFile(file));
  if (rows.size() < 2 || rows[0].cells[0] != "Id")
    return complain({_file, 1}, "the first row names the columns, \"Id\" first; the second gives their types");
  std::vector<Column> columns = readColumns(rows[0], rows[1]);
  addColumns(table, columns, rows[1].line);
  for (size_t i = 2; i < rows.size(); ++i) readRecord(table, columns, rows[i]);
}

std::vector<Packer::Column> Packer::readColumns(const CsvRow& names, const CsvRow& types) {
  std::vector<Column> columns;
  for (size_t i = 0; i < names.cells.size(); ++i) {
    std::string type = i < types.cells.size() ? types.cells[i] : "";
    Column column{names.cells[i], type, ""};
    if (type == "unused") column = {names.cells[i], "auto", "", true};
    if (type == "text" || type.starts_with("id:")) column = {names.cells[i], "string", type};
    if (type == "texts" || type.starts_with("ids:")) column = {names.cells[i], "array", type};
    if (std::find(kTypes.begin(), kTypes.end(), column.type) == kTypes.end()) {
      std::vector<std::string> known = kTypes;
      known.insert(known.end(), {"text", "texts", "id:Table", "ids:Table"});
      complain({_file, types.line}, "column \"{}\" has the unknown type \"{}\"{}", column.name, type,
               didYouMean(type, known));
    }
    columns.push_back(column);
  }
  return columns;
}

void Packer::addColumns(Table& table, const std::vector<Column>& columns, int line) {
  for (const Column& column : columns) {
    auto known = std::find_if(table.columns.begin(), table.columns.end(),
                              [&](const Column& c) { return c.name == column.name; });
    if (known == table.columns.end())
      table.columns.push_back(column);
    else if (known->isUnused)
      *known = column;
    else if (!column.isUnused && (known->type != column.type || known->target != column.target))
      complain({_file, line}, "column \"{}\" has another type in another file of this table", column.name);
  }
}

void Packer::readRecord(Table& table, const std::vector<Column>& columns, const CsvRow& row) {
  Place place{_file, row.line};
  const std::string& id = row.cells[0];
  if (row.cells.size() > columns.size())
    return complain(place, "{} cells for {} columns; put cells with commas in quotes", row.cells.size(),
                    columns.size());
  if (id.empty() || id == "Id" || id == "DataType") return complain(place, "\"{}\" can't be an id", id);
  Record record{place, {}};
  for (size_t i = 0; i < row.cells.size(); ++i) {
    checkCell(place, columns[i], row.cells[i]);
    record.cells[columns[i].name] = row.cells[i];
  }
  addRecord(table, id, std::move(record));
}

void Packer::checkCell(const Place& place, const Column& column, const std::string& cell) {
  if (cell.empty() || column.type == "string") return;
  auto expect = [&](bool isRight, const char* what) {
    if (!isRight) complain(place, "{} must be {}, not \"{}\"", column.name, what, cell);
  };
  if (column.type == "double") return expect(Value(cell).asNumber(1e300) != 1e300, "a number");
  if (isNumber(column.type))
    return expect(Value(cell).asInt(INT64_MIN) != INT64_MIN && cell.find('.') == cell.npos, "a whole number");
  if (column.type == "bool") return expect(cell == "True" || cell == "False", "True or False");
  std::string problem;
  Value value = parseJson(cell, &problem);
  if (!problem.empty()) return complain(place, "{} is no JSON ({}): {}", column.name, problem, cell);
  if (column.type == "array") expect(value.isList(), "a list like [1,2]");
  if (column.type == "dict") expect(value.isMap(), "a map like {\"a\":1}");
}

void Packer::readTexts(const fs::path& file) {
  Table& table = _tables[kTexts];
  table.columns = {{"Id", "string", ""}, {"Text", "string", ""}};
  for (CsvRow& row : readCsv(readFile(file), true)) {
    Place place{_file, row.line};
    if (row.cells.size() != 2) {
      complain(place, "a line holds a key, a comma and the text");
      continue;
    }
    std::string& text = row.cells[1];
    for (size_t at = 0; (at = text.find("\\n", at)) != text.npos; ++at) text.replace(at, 2, "\n");
    addRecord(table, row.cells[0], {place, {{"Id", row.cells[0]}, {"Text", text}}});
  }
}

void Packer::readJsonFile(const fs::path& file, const std::string& id) {
  std::string content = readFile(file), problem;
  parseJson(content, &problem);
  // The problem begins like "line 3: expected ','".
  if (!problem.empty())
    return complain({_file, std::atoi(problem.c_str() + 5)}, "{}", problem.substr(problem.find(": ") + 2));
  Table& table = _tables["DataFile"];
  table.columns = {{"Id", "string", ""}, {"Content", "auto", ""}};
  addRecord(table, id, {{_file, 1}, {{"Id", id}, {"Content", content}}});
}

// Replaces each "@Town_Hello" in the JSON files by the text whose key is "Town_Hello".
void Packer::fillTexts() {
  constexpr std::string_view kMark = "\"@";
  const auto files = _tables.find("DataFile"), texts = _tables.find(kTexts);
  if (files == _tables.end() || texts == _tables.end()) return;
  for (auto& [id, file] : files->second.records) {
    std::string& content = file.cells["Content"];
    for (size_t at = 0; (at = content.find(kMark, at)) != content.npos; ++at) {
      const size_t begin = at + kMark.size(), end = content.find('"', begin);
      const std::string key = content.substr(begin, end - begin);
      const auto lineEnds = std::count(content.begin(), content.begin() + static_cast<std::ptrdiff_t>(at), '\n');
      followReference({file.place.file, 1 + static_cast<int>(lineEnds)}, kTexts, key);
      if (auto text = texts->second.records.find(key); text != texts->second.records.end())
        content.replace(at, end + 1 - at, writeJson(text->second.cells.at("Text")));
    }
  }
}

void Packer::addRecord(Table& table, const std::string& id, Record record) {
  if (auto known = table.records.find(id); known != table.records.end())
    return complain(record.place, "\"{}\" is there already, in {}:{}", id, known->second.place.file,
                    known->second.place.line);
  table.order.push_back(id);
  table.records.emplace(id, std::move(record));
}

void Packer::followReferences() {
  for (const auto& [name, table] : _tables)
    for (const Column& column : table.columns)
      if (!column.target.empty() && !table.order.empty()) followReferences(table, column);
}

void Packer::followReferences(const Table& table, const Column& column) {
  std::string target = column.target.starts_with("text") ? kTexts : column.target.substr(column.target.find(':') + 1);
  if (!_tables.contains(target)) {
    std::vector<std::string> known;
    for (const auto& [name, other] : _tables) known.push_back(name);
    return complain(table.records.at(table.order[0]).place,
                    "column \"{}\" names records of \"{}\", which isn't there{}", column.name, target,
                    didYouMean(target, known));
  }
  for (const std::string& id : table.order) {
    const Record& record = table.records.at(id);
    auto cell = record.cells.find(column.name);
    if (cell == record.cells.end() || cell->second.empty()) continue;
    if (column.type == "string") followReference(record.place, target, cell->second);
    Value list = column.type == "array" ? parseJson(cell->second) : Value();
    for (const Value& item : list.items()) followReference(record.place, target, item.asText());
  }
}

void Packer::followReference(const Place& place, const std::string& target, const std::string& id) {
  const Table& table = _tables.at(target);
  if (table.records.contains(id)) return;
  complain(place, "no {} \"{}\"{}", target == kTexts ? "text" : target, id, didYouMean(id, table.order));
}

void Packer::write(const fs::path& output) const {
  // Writes a new file and then renames it, so that a program which is reading the old one isn't disturbed.
  fs::path fresh = output.string() + ".new";
  fs::remove(fresh);
  {
    Database database(fresh.string());
    database.execute("pragma journal_mode = off; pragma synchronous = off");
    database.transact([&] {
      for (const auto& [name, table] : _tables) writeTable(database, name, table);
    });
  }
  fs::rename(fresh, output);
}

// The table also gets two rows that describe it: "Id" holds the columns' names, and "DataType" their types.
void Packer::writeTable(Database& database, const std::string& name, const Table& table) {
  std::string columns, signs;
  std::map<std::string, std::string> names, types;
  for (const Column& column : table.columns) {
    if (!columns.empty()) columns += ", ", signs += ", ";
    columns += quoteName(column.name) + (column.name == "Id"     ? " text primary key"
                                         : isNumber(column.type) ? " numeric"
                                                                 : " text");
    signs += "?";
    names[column.name] = column.name;
    types[column.name] = column.type;
  }
  types["Id"] = "DataType";
  database.execute(StringFormat("create table {} ({})", quoteName(name), columns));
  Statement insert = database.prepare(StringFormat("insert into {} values ({})", quoteName(name), signs));
  auto write = [&](const std::map<std::string, std::string>& cells) {
    int place = 0;
    for (const Column& column : table.columns) {
      auto cell = cells.find(column.name);
      bool isEmpty = cell == cells.end() || cell->second.empty();
      // An empty number must not count as greater than all others in a condition.
      insert.bind(++place, isEmpty && isNumber(column.type) ? Value() : isEmpty ? Value("") : Value(cell->second));
    }
    insert.run();
  };
  write(names);
  write(types);
  for (const std::string& id : table.order) write(table.records.at(id).cells);
}
