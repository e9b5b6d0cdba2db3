#pragma once

#include <string>
#include <vector>

class Node;

// "Attack   120 > 150". Without `before` it only tells what is.
struct ChangeRow {
  std::string name, before, after;
  // Red, where it is a loss.
  bool isWorse = false;
};

// One below the other, around the middle of a dark place; in two columns when they don't fit. They slide in.
void fillChangeRows(Node* place, const std::vector<ChangeRow>& rows);
