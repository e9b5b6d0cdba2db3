#pragma once

#include <unordered_map>

#include "server/core/Operations.h"

// Who answers which operation, over all topics.
class OperationTable {
 public:
  // The list ends with nullptr. Throws when two handlers answer one operation.
  explicit OperationTable(const Operations* const* topics);

  // Null when nobody does.
  const Operations::Entry* find(int operation) const;
  const Operations::WebEntry* findWeb(int operation) const;

 private:
  std::unordered_map<int, const Operations::Entry*> _handlers;
  std::unordered_map<int, const Operations::WebEntry*> _webHandlers;
};
