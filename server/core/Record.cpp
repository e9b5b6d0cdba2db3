#include "server/core/Record.h"

namespace {

Value& editAt(Value& tree, const std::vector<std::string_view>& parts) {
  Value* place = &tree;
  for (std::string_view part : parts) place = &place->edit(part);
  return *place;
}

void eraseAt(Value& tree, const std::vector<std::string_view>& parts) {
  const Value* found = &tree;
  for (std::string_view part : parts) found = &(*found)[part];
  if (found->isNothing()) return;
  editAt(tree, {parts.begin(), parts.end() - 1}).erase(parts.back());
}

}  // namespace

RecordPath::RecordPath(std::string_view path) {
  while (true) {
    size_t dot = path.find('.');
    _parts.push_back(path.substr(0, dot));
    if (dot == path.npos) return;
    path.remove_prefix(dot + 1);
  }
}

const Value& Record::get(const RecordPath& path) const {
  const Value* found = &_data;
  for (std::string_view part : path.getParts()) found = &(*found)[part];
  return *found;
}

void Record::change(const RecordPath& path) {
  remember();
  _changedKeys.emplace(path.getParts().front());
}

void Record::remember() {
  if (_before) return;
  _before = {_data, _diff, _deleted};
  _changed.emplace_back(this);
}

void Record::set(const RecordPath& path, Value value) {
  change(path);
  editAt(_diff, path.getParts()) = value;
  editAt(_data, path.getParts()) = std::move(value);
}

int64_t Record::add(const RecordPath& path, int64_t count) {
  int64_t sum = get(path).asInt() + count;
  set(path, sum);
  return sum;
}

void Record::erase(const RecordPath& path) {
  if (get(path).isNothing()) return;
  change(path);
  eraseAt(_diff, path.getParts());
  eraseAt(_data, path.getParts());
  editAt(_deleted, path.getParts()) = 1;
}

void Record::eraseAsNil(const RecordPath& path) {
  if (get(path).isNothing()) return;
  change(path);
  eraseAt(_data, path.getParts());
  editAt(_diff, path.getParts()) = "$nil";
}

Value Record::takeChanges() {
  if (!_diff && !_deleted) return {};
  remember();
  Value changes = Value::map();
  if (_diff) changes.set("d", Value::map({{_kind, std::exchange(_diff, {})}}));
  if (_deleted) changes.set("del", Value::map({{_kind, std::exchange(_deleted, {})}}));
  return changes;
}
