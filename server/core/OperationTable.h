#pragma once

#include <unordered_map>

#include "server/core/Operations.h"

// Who answers which operation, over all topics.
class OperationTable {
 public:
  // The list ends with nullptr. Throws when two handlers answer one operation.
  explicit OperationTable(const Operations* const* topics);

  // Null when nobody does.
  Operations::Handler find(int operation) const;
  Operations::WebHandler findWeb(int operation) const;

 private:
  std::unordered_map<int, Operations::Handler> _handlers;
  std::unordered_map<int, Operations::WebHandler> _webHandlers;
};
