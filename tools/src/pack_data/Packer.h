#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "foundation/Format.h"

class Database;
struct CsvRow;

// Reads data/ without its stories and translations, checks that its references lead somewhere, and writes it as one
// database:
//   tables/NAME.csv, tables/NAME.more.csv   the table NAME
//   texts/en/*.csv                          the table "Text_EN"
//   any other *.json                        a record of "DataFile" each
class Packer {
 public:
  explicit Packer(std::filesystem::path folder) : _folder(std::move(folder)) {}

  // Returns false if there are mistakes. Each is printed with its file and line.
  bool read();
  void write(const std::filesystem::path& output) const;

 private:
  struct Place {
    std::string file;
    int line;
  };
  struct Column {
    std::string name;
    // The type that the game's table reader knows.
    std::string type;
    // What the cells refer to: "text" or "id:Table", or "texts" or "ids:Table" for lists. Empty for plain values.
    std::string target;
    // True for a column of the type "unused": the game reads it, but no record fills it yet. A further file of the
    // table may give it another type.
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
  // The file that is being read, for messages.
  std::string _file;
  std::map<std::string, Table> _tables;
  int _problems = 0;
};
