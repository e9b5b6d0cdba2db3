#include "server/core/Store.h"

#include <filesystem>
#include <stdexcept>

#include "foundation/Json.h"

namespace {

constexpr size_t kMostKeysAtAGlance = 8;
// The events are many, and most requests advance one or two: each has a row of its own, "activities/<id>".
constexpr std::string_view kSplitKey = "activities", kSplitPrefix = "activities/";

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
      " without rowid;"
      // Older files hold all events in one row.
      "begin;"
      "replace into record select kind, r.id, r.key || '/' || e.key, e.value from record r, json_each(r.value) e"
      " where r.key = 'activities';"
      "update record set value = '{}' where key = 'activities' and value <> '{}';"
      "commit;");
  return database;
}

std::vector<std::string> readIds(Statement& rows) {
  std::vector<std::string> ids;
  while (rows.next()) ids.emplace_back(rows.text(0));
  return ids;
}

}  // namespace

Store::Store(const std::string& path, GameServer* server)
    : _database(open(path)),
      _server(server),
      _load(_database.prepare("select key, value from record where kind = ? and id = ? order by key")),
      _loadKeys(
          _database.prepare("select key, value from record where kind = ? and id = ? and key in (?,?,?,?,?,?,?,?)")),
      _write(_database.prepare("replace into record values (?, ?, ?, ?)")),
      _delete(_database.prepare("delete from record where kind = ? and id = ? and key = ?")),
      _boards(_database) {}

Ref<Record>& Store::add(const std::string& kind, const std::string& id, Value data) {
  Ref<Record>& place = _records[kind + '/' + id];
  place = Ref<Record>::adopt(new Record(kind, id, std::move(data), _changed, _server));
  return place;
}

Ref<Record> Store::find(const std::string& kind, const std::string& id) {
  if (auto found = _records.find(kind + '/' + id); found != _records.end())
    return found->second->getData().empty() ? Ref<Record>() : found->second;
  Value data;
  for (_load.bind(1, kind).bind(2, id); _load.next();) {
    const std::string_view key = _load.text(0);
    if (key.starts_with(kSplitPrefix))
      data.edit(kSplitKey).set(key.substr(kSplitPrefix.size()), parseJson(_load.text(1)));
    else
      data.set(key, parseJson(_load.text(1)));
  }
  return data ? add(kind, id, std::move(data)) : Ref<Record>();
}

Ref<Record> Store::findOrMake(const std::string& kind, const std::string& id) {
  // Also one that is still empty: somebody may hold it.
  if (auto found = _records.find(kind + '/' + id); found != _records.end()) return found->second;
  if (Ref<Record> record = find(kind, id)) return record;
  return add(kind, id, Value::map());
}

Value Store::glance(const std::string& kind, const std::string& id, std::span<const std::string_view> keys) {
  if (keys.size() > kMostKeysAtAGlance) throw std::invalid_argument("too many keys for a glance; find the record");
  Value fields = Value::map();
  if (const auto known = _records.find(kind + '/' + id); known != _records.end()) {
    for (std::string_view key : keys)
      if (const Value& value = known->second->_data[key]) fields.set(key, value);
    return fields;
  }
  _loadKeys.bind(1, kind).bind(2, id);
  for (size_t i = 0; i < kMostKeysAtAGlance; ++i)
    _loadKeys.bind(static_cast<int>(i) + 3, i < keys.size() ? Value(keys[i]) : Value());
  while (_loadKeys.next()) fields.set(_loadKeys.text(0), parseJson(_loadKeys.text(1)));
  return fields;
}

std::vector<std::string> Store::findIds(const std::string& kind) {
  Statement find = _database.prepare("select distinct id from record where kind = ?");
  return readIds(find.bind(1, kind));
}

std::vector<std::string> Store::findIds(const std::string& kind, const std::string& key, int64_t most) {
  Statement find =
      _database.prepare("select id from record where kind = ? and key = ? and cast(value as integer) <= ?");
  return readIds(find.bind(1, kind).bind(2, key).bind(3, most));
}

void Store::save(const Callback<void()>& more) {
  _database.transact([&] {
    for (const Ref<Record>& record : _changed) writeRecord(*record);
    _boards.writeChanges();
    more();
  });
  for (const Ref<Record>& record : std::exchange(_changed, {})) record->forgetChanges();
  _boards.keepChanges();
}

void Store::writeRecord(const Record& record) {
  const auto writeRow = [&](const std::string& key, const Value& value) {
    Statement& statement = value ? _write : _delete;
    statement.bind(1, record._kind).bind(2, record._id).bind(3, key);
    if (value) statement.bind(4, writeJson(value));
    statement.run();
  };
  for (const std::string& key : record._changedKeys) {
    const Value &now = record._data[key], &before = record._before->data[key];
    if (key != kSplitKey) {
      writeRow(key, now);
      continue;
    }
    if (!now || !before) writeRow(key, now ? Value::map() : Value());
    for (const auto& [id, state] : now.entries())
      if (state != before[id]) writeRow(std::string(kSplitPrefix).append(id), state);
    for (const auto& [id, state] : before.entries())
      if (!now.has(id)) writeRow(std::string(kSplitPrefix).append(id), {});
  }
}

void Store::undoChanges() {
  for (const Ref<Record>& record : std::exchange(_changed, {})) {
    record->_data = std::move(record->_before->data);
    record->_diff = std::move(record->_before->diff);
    record->_deleted = std::move(record->_before->deleted);
    record->forgetChanges();
  }
  _boards.undoChanges();
}

void Store::forget() {
  undoChanges();
  _records.clear();
  _boards.forget();
}
