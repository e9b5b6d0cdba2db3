#pragma once

#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "database/DataReader.h"

// Helpers for tests that go through everything: all tables, all their cells, all code of a folder.

// Returns the names of all game tables. Among them are "Text_EN", the English texts, and "DataFile", the data files.
inline std::set<std::string> listAllTables() {
  std::set<std::string> tables = {"DataFile", "Text_EN"};
  for (const auto& file : std::filesystem::directory_iterator("data/tables")) {
    const std::string name = file.path().filename();
    tables.insert(name.substr(0, name.find('.')));
  }
  return tables;
}

struct TableCell {
  const std::string &table, &id, &column;
  const Value& value;

  std::string describe() const { return table + " " + id + " " + column; }
};

template <class Visitor>
void visitAllCells(Visitor visit) {
  for (const std::string& table : listAllTables())
    for (const auto& [id, row] : DataReader::getDataTable(table).entries())
      for (const auto& [column, value] : row.entries()) visit(TableCell{table, id, column, value});
}

inline std::string readAllSources(const char* folder) {
  std::ostringstream all;
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
    if (file.is_regular_file()) all << std::ifstream(file.path()).rdbuf();
  return all.str();
}
