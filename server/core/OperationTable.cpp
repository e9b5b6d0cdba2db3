#include "server/core/OperationTable.h"

#include <stdexcept>

#include "foundation/Format.h"

namespace {

template <class Entries, class Table>
void addHandlers(const Entries& entries, Table& table) {
  for (const auto& entry : entries)
    if (!table.emplace(entry.operation, &entry).second)
      throw std::logic_error(
          StringFormat("two handlers answer operation {}; look in server/features/", entry.operation));
}

}  // namespace

OperationTable::OperationTable(const Operations* const* topics) {
  for (; *topics; ++topics) {
    addHandlers((*topics)->handlers, _handlers);
    addHandlers((*topics)->webHandlers, _webHandlers);
  }
}

const Operations::Entry* OperationTable::find(int operation) const {
  const auto found = _handlers.find(operation);
  return found == _handlers.end() ? nullptr : found->second;
}

const Operations::WebEntry* OperationTable::findWeb(int operation) const {
  const auto found = _webHandlers.find(operation);
  return found == _webHandlers.end() ? nullptr : found->second;
}
