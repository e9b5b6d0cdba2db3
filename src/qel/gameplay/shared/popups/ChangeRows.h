#pragma once

#include <string>
#include <vector>

class Node;

// A changed value: "Attack 120 > 150". If `before` is empty, only the present value is shown.
struct ChangeRow {
  std::string name, before, after;
  // True if the change is a loss, which is shown in red.
  bool isWorse = false;
};

// Fills a dark node with the rows, one below the other around its middle. If they don't fit, they stand in two columns
// where the node is wide enough, and are made smaller if need be. They slide in one after the other.
void fillChangeRows(Node* place, const std::vector<ChangeRow>& rows);
