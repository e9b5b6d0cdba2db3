#include "server/core/Store.h"

#include <filesystem>
#include <stdexcept>

#include "foundation/Json.h"

namespace {

// Only reads, so that a damaged file stays as it is.
void checkFile(const std::string& path) {
  if (!std::filesystem::exists(path)) return;
  std::string verdict;
  try {
    const Database database(path, Database::Mode::kRead);
    Statement check = database.prepare("pragma quick_check(1)");
    if (check.next()) verdict = check.text(0) == "ok" ? "" : "it is damaged";
  } catch (const std::runtime_error& error) {
    verdict = error.what();
    verdict = verdict.substr(0, verdict.find(" in: "));
  }
  if (!verdict.empty())
    throw std::runtime_error(
        "The players in " + path + " can't be read (" + verdict +
        "). The file was left as it is: put a backup in its place, or move it away to begin anew.");
}

// One row for each top-level key of a record, so that a change writes little.
Database open(const std::string& path) {
  checkFile(path);
  Database database(path);
  // A commit is safe against the end of this program; only a power cut may take the last moments.
  database.execute(
      "pragma journal_mode = wal; pragma synchronous = normal;"
      "create table if not exists record (kind text, id text, key text, value text, primary key (kind, id, key))"
      " without rowid;");
  return database;
}

}  // namespace

Store::Store(const std::string& path)
    : _database(open(path)),
      _load(_database.prepare("select key, value from record where kind = ? and id = ?")),
      _write(_database.prepare("replace into record values (?, ?, ?, ?)")),
      _delete(_database.prepare("delete from record where kind = ? and id = ? and key = ?")) {}

Ref<Record>& Store::add(const std::string& kind, const std::string& id, Value data) {
  Ref<Record>& place = _records[kind + '/' + id];
  place = Ref<Record>::adopt(new Record(kind, id, std::move(data), _changed));
  return place;
}

Ref<Record> Store::find(const std::string& kind, const std::string& id) {
  if (auto found = _records.find(kind + '/' + id); found != _records.end())
    return found->second->getData().empty() ? Ref<Record>() : found->second;
  Value data;
  for (_load.bind(1, kind).bind(2, id); _load.next();) data.set(_load.text(0), parseJson(_load.text(1)));
  return data ? add(kind, id, std::move(data)) : Ref<Record>();
}

Ref<Record> Store::findOrMake(const std::string& kind, const std::string& id) {
  if (Ref<Record> record = find(kind, id)) return record;
  return add(kind, id, Value::map());
}

void Store::save(const Callback<void()>& more) {
  _database.transact([&] {
    for (const Ref<Record>& record : _changed) writeRecord(*record);
    more();
  });
  for (const Ref<Record>& record : std::exchange(_changed, {})) {
    record->_before.reset();
    record->_changedKeys.clear();
  }
}

void Store::writeRecord(const Record& record) {
  for (const std::string& key : record._changedKeys) {
    const Value& value = record[key];
    Statement& statement = value ? _write : _delete;
    statement.bind(1, record._kind).bind(2, record._id).bind(3, key);
    if (value) statement.bind(4, writeJson(value));
    statement.run();
  }
}

void Store::undoChanges() {
  for (const Ref<Record>& record : std::exchange(_changed, {})) {
    record->_data = std::move(record->_before->data);
    record->_diff = std::move(record->_before->diff);
    record->_deleted = std::move(record->_before->deleted);
    record->_before.reset();
    record->_changedKeys.clear();
  }
}

void Store::forget() {
  undoChanges();
  _records.clear();
}
