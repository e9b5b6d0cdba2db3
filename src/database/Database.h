#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "foundation/Value.h"

struct sqlite3;
struct sqlite3_stmt;

// One prepared question to a database. Values from outside go in by `bind`, never into the text.
//
//   Statement find = database.prepare("select name from player where level > ?");
//   for (find.bind(1, 10); find.next();) use(find.text(0));
class Statement {
 public:
  // Places count from 1. Each bind starts the statement anew.
  Statement& bind(int place, const Value& value);
  // Goes to the next row; false when there is none left.
  bool next();
  // For statements without rows.
  void run();
  // Lets go of the rows that weren't read.
  void reset();

  int getColumnCount() const;
  std::string_view getColumnName(int column) const;
  // Of the present row; valid until the next one. Columns count from 0.
  std::string_view text(int column) const;
  int64_t integer(int column) const;

 private:
  friend class Database;
  struct Closer {
    void operator()(sqlite3_stmt* statement) const;
  };
  std::unique_ptr<sqlite3_stmt, Closer> _statement;
  sqlite3* _database = nullptr;
  bool _isRunning = false;
};

// A SQLite file. Every problem throws with the database's own words.
class Database {
 public:
  // Alone is the file as it stands, without what a crash has left beside it ("players.db-wal").
  enum class Mode { kRead, kReadAlone, kWrite };

  // ":memory:" gives one that lives as long as this object.
  explicit Database(const std::string& path, Mode mode = Mode::kWrite);

  Statement prepare(std::string_view sql) const;
  // One or more statements without values.
  void execute(const std::string& sql);
  bool hasTable(std::string_view name) const;

  // All or nothing: what the function changed is undone when it throws.
  void transact(const Callback<void()>& function);

 private:
  struct Closer {
    void operator()(sqlite3* database) const;
  };
  std::unique_ptr<sqlite3, Closer> _database;
};

// A name in quotes, for tables and columns that are named at run time.
std::string quoteName(std::string_view name);
