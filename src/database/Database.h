#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "foundation/Value.h"

struct sqlite3;
struct sqlite3_stmt;

// A prepared SQL statement. Values from outside go in by `bind`, never into the text.
//
//   Statement find = database.prepare("select name from player where level > ?");
//   for (find.bind(1, 10); find.next();) use(find.text(0));
class Statement {
 public:
  // Sets the value of a "?"; places count from 1. Binding starts the statement anew.
  Statement& bind(int place, const Value& value);
  // Goes to the next row. Returns false if there is none left.
  bool next();
  // Runs the statement to its end. For statements without rows.
  void run();
  // Drops the rows that weren't read yet.
  void reset();

  int getColumnCount() const;
  std::string_view getColumnName(int column) const;
  // The cell of the current row, valid until the next row. Columns count from 0.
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

// An SQLite file. Every problem is thrown as an exception with SQLite's own message.
class Database {
 public:
  // kReadAlone reads the file as it is, without the changes that a crash has left beside it in "players.db-wal".
  enum class Mode { kRead, kReadAlone, kWrite };

  // Opens the file. ":memory:" makes a database that lives as long as this object.
  explicit Database(const std::string& path, Mode mode = Mode::kWrite);

  Statement prepare(std::string_view sql) const;
  // Runs one or more statements without values.
  void execute(const std::string& sql);
  bool hasTable(std::string_view name) const;

  // Runs the function in a transaction. If it throws, all that it has changed is undone.
  void transact(const Callback<void()>& function);

 private:
  struct Closer {
    void operator()(sqlite3* database) const;
  };
  std::unique_ptr<sqlite3, Closer> _database;
};

// Returns the name in quotes, for tables and columns whose names are known only at run time.
std::string quoteName(std::string_view name);
