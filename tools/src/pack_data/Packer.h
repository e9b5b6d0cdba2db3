#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "foundation/Format.h"

class Database;
struct CsvRow;

// Reads all of data/, follows its references, and writes it as one database:
//   tables/NAME.csv, tables/NAME.more.csv   the table NAME
//   texts/en/*.csv                          the table "Text_EN"
//   any other *.json                        a record of "DataFile" each
class Packer {
 public:
  explicit Packer(std::filesystem::path folder) : _folder(std::move(folder)) {}

  // False when something is wrong; each problem was told with file and line.
  bool read();
  void write(const std::filesystem::path& output) const;

 private:
  struct Place {
    std::string file;
    int line;
  };
  struct Column {
    std::string name;
    // As the game's reader knows it.
    std::string type;
    // What the cells name: "text" or "id:Table" and their lists; empty for plain values.
    std::string target;
    // The game reads it, but no record fills it yet; a file that does gives it its type.
    bool isUnused = false;
  };
  struct Record {
    Place place;
    std::map<std::string, std::string> cells;
  };
  struct Table {
    std::vector<Column> columns;
    std::vector<std::string> order;
    std::map<std::string, Record> records;
  };

  template <class... Args>
  void complain(const Place& place, FormatPattern<Args...> text, const Args&... args) {
    tell(place, StringFormat(text, args...));
  }
  void tell(const Place& place, const std::string& problem);

  void readTable(const std::filesystem::path& file);
  std::vector<Column> readColumns(const CsvRow& names, const CsvRow& types);
  void addColumns(Table& table, const std::vector<Column>& columns, int line);
  void readRecord(Table& table, const std::vector<Column>& columns, const CsvRow& row);
  void checkCell(const Place& place, const Column& column, const std::string& cell);
  void readTexts(const std::filesystem::path& file);
  void readJsonFile(const std::filesystem::path& file, const std::string& id);
  void addRecord(Table& table, const std::string& id, Record record);

  void fillTexts();
  void followReferences();
  void followReferences(const Table& table, const Column& column);
  void followReference(const Place& place, const std::string& target, const std::string& id);

  static void writeTable(Database& database, const std::string& name, const Table& table);

  std::filesystem::path _folder;
  // The one being read, for messages.
  std::string _file;
  std::map<std::string, Table> _tables;
  int _problems = 0;
};
