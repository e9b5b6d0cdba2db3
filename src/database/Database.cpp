#include "database/Database.h"

#include <sqlite3.h>

#include "database/DamagedFile.h"

namespace {

[[noreturn]] void fail(sqlite3* database, std::string_view during) {
  const std::string problem = "database: " + std::string(sqlite3_errmsg(database)) + " in: " + std::string(during);
  const int code = sqlite3_errcode(database);
  if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB) throw DamagedFile(problem);
  throw std::runtime_error(problem);
}

// Returns an address for SQLite that reads the file alone. "immutable" promises that nobody changes the file, so SQLite
// ignores the log that a crash has left beside it.
std::string makeLoneUri(std::string_view path) {
  std::string uri = "file:";
  for (const char letter : path)
    uri += letter == '%' ? "%25" : letter == '?' ? "%3f" : letter == '#' ? "%23" : std::string(1, letter);
  return uri + "?immutable=1";
}

}  // namespace

std::string quoteName(std::string_view name) {
  std::string quoted = "\"";
  for (char c : name) {
    if (c == '"') quoted += '"';
    quoted += c;
  }
  return quoted + '"';
}

void Statement::Closer::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

void Statement::reset() {
  if (!_isRunning) return;
  sqlite3_reset(_statement.get());
  _isRunning = false;
}

Statement& Statement::bind(int place, const Value& value) {
  reset();
  sqlite3_stmt* s = _statement.get();
  int result;
  switch (value.getKind()) {
    case Value::Kind::kNothing: result = sqlite3_bind_null(s, place); break;
    case Value::Kind::kFlag:
    case Value::Kind::kInteger: result = sqlite3_bind_int64(s, place, value.asInt()); break;
    case Value::Kind::kReal: result = sqlite3_bind_double(s, place, value.asNumber()); break;
    default: {
      std::string_view text = value.text();
      result =
          sqlite3_bind_text64(s, place, text.data() ? text.data() : "", text.size(), SQLITE_TRANSIENT, SQLITE_UTF8);
    }
  }
  if (result != SQLITE_OK) fail(_database, sqlite3_sql(s));
  return *this;
}

bool Statement::next() {
  _isRunning = true;
  int result = sqlite3_step(_statement.get());
  if (result == SQLITE_ROW) return true;
  reset();
  if (result != SQLITE_DONE) fail(_database, sqlite3_sql(_statement.get()));
  return false;
}

void Statement::run() {
  while (next()) {
  }
}

int Statement::getColumnCount() const { return sqlite3_column_count(_statement.get()); }

std::string_view Statement::getColumnName(int column) const { return sqlite3_column_name(_statement.get(), column); }

std::string_view Statement::text(int column) const {
  auto* bytes = reinterpret_cast<const char*>(sqlite3_column_text(_statement.get(), column));
  return bytes ? std::string_view(bytes, static_cast<size_t>(sqlite3_column_bytes(_statement.get(), column)))
               : std::string_view();
}

int64_t Statement::integer(int column) const { return sqlite3_column_int64(_statement.get(), column); }

void Database::Closer::operator()(sqlite3* database) const { sqlite3_close_v2(database); }

Database::Database(const std::string& path, Mode mode) {
  sqlite3* database = nullptr;
  int flags = mode == Mode::kWrite ? SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE : SQLITE_OPEN_READONLY;
  int result = mode == Mode::kReadAlone
                   ? sqlite3_open_v2(makeLoneUri(path).c_str(), &database, flags | SQLITE_OPEN_URI, nullptr)
                   : sqlite3_open_v2(path.c_str(), &database, flags, nullptr);
  _database.reset(database);
  if (result != SQLITE_OK) fail(database, "open " + path);
}

Statement Database::prepare(std::string_view sql) const {
  sqlite3_stmt* raw = nullptr;
  if (sqlite3_prepare_v3(_database.get(), sql.data(), static_cast<int>(sql.size()), SQLITE_PREPARE_PERSISTENT, &raw,
                         nullptr) != SQLITE_OK)
    fail(_database.get(), sql);
  Statement statement;
  statement._statement.reset(raw);
  statement._database = _database.get();
  return statement;
}

void Database::execute(const std::string& sql) {
  if (sqlite3_exec(_database.get(), sql.c_str(), nullptr, nullptr, nullptr) != SQLITE_OK) fail(_database.get(), sql);
}

bool Database::hasTable(std::string_view name) const {
  return prepare("select 1 from sqlite_master where type = 'table' and name = ?").bind(1, name).next();
}

void Database::transact(const Callback<void()>& function) {
  execute("begin immediate");
  try {
    function();
    execute("commit");
  } catch (...) {
    // If the commit has failed, the transaction may have ended already.
    if (!sqlite3_get_autocommit(_database.get())) sqlite3_exec(_database.get(), "rollback", nullptr, nullptr, nullptr);
    throw;
  }
}
