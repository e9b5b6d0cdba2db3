#include "server/core/BoardTable.h"

#include <algorithm>

namespace {

const BoardTable::Key& keyOfEntry(const BoardTable::Entry* entry) { return entry->second.key; }

}  // namespace

const BoardTable::Row* BoardTable::Rows::find(const std::string& id) const {
  const auto found = _byId.find(id);
  return found == _byId.end() ? nullptr : &found->second;
}

size_t BoardTable::Rows::getIndexOf(const Key& key) const {
  return static_cast<size_t>(std::ranges::lower_bound(_order, key, {}, keyOfEntry) - _order.begin());
}

void BoardTable::Rows::put(const std::string& id, std::optional<Row> row) {
  if (const auto old = _byId.find(id); old != _byId.end()) {
    _order.erase(std::find(_order.begin() + static_cast<ptrdiff_t>(getIndexOf(old->second.key)), _order.end(), &*old));
    _byId.erase(old);
  }
  if (!row) return;
  const auto index = static_cast<ptrdiff_t>(getIndexOf(row->key));
  _order.insert(_order.begin() + index, &*_byId.emplace(id, std::move(*row)).first);
}

BoardTable::BoardTable(Database& database) {
  database.execute(
      "create table if not exists board (board text, id text, first integer, second integer, arrival integer,"
      " extra text, primary key (board, id)) without rowid");
  _load = database.prepare("select id, first, second, arrival, extra from board where board = ?");
  _findBoards = database.prepare("select distinct board from board where instr(board, ?) = 1");
  _write = database.prepare("replace into board values (?, ?, ?, ?, ?, ?)");
  _delete = database.prepare("delete from board where board = ? and id = ?");
}

BoardTable::Rows& BoardTable::open(const std::string& board) {
  if (const auto found = _boards.find(board); found != _boards.end()) return found->second;
  Rows rows;
  rows._board = board;
  for (_load.bind(1, board); _load.next();) {
    Row row{{_load.integer(1), _load.integer(2), _load.integer(3)}, std::string(_load.text(4))};
    rows._lastArrival = std::max(rows._lastArrival, row.key.arrival);
    rows._order.push_back(&*rows._byId.emplace(_load.text(0), std::move(row)).first);
  }
  std::ranges::sort(rows._order, {}, keyOfEntry);
  return _boards[board] = std::move(rows);
}

std::vector<std::string> BoardTable::findBoards(const std::string& beginning) {
  std::vector<std::string> boards;
  for (_findBoards.bind(1, beginning); _findBoards.next();) boards.emplace_back(_findBoards.text(0));
  return boards;
}

void BoardTable::put(Rows& rows, const std::string& id, std::optional<Row> row) {
  const Row* before = rows.find(id);
  _changes.push_back({&rows, id, before ? std::optional(*before) : std::nullopt});
  rows.put(_changes.back().id, std::move(row));
}

void BoardTable::writeChanges() {
  for (const Change& change : _changes) {
    const Row* row = change.rows->find(change.id);
    Statement& statement = row ? _write : _delete;
    statement.bind(1, change.rows->_board).bind(2, change.id);
    if (row) statement.bind(3, row->key.first).bind(4, row->key.second).bind(5, row->key.arrival).bind(6, row->extra);
    statement.run();
  }
}

void BoardTable::undoChanges() {
  for (; !_changes.empty(); _changes.pop_back())
    _changes.back().rows->put(_changes.back().id, std::move(_changes.back().before));
}
