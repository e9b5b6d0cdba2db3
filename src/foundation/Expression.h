#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "foundation/Value.h"

// A condition from a table, compiled once and run often: `rp >= 500 and getHpRatio(ACTOR) < 0.5`.
// It knows numbers, texts in quotes, names, calls, `== != < <= > >=`, `and`, `or`, `not` and brackets.
class Expression {
 public:
  Expression() = default;

  // Runs it with the map as its only name space; a name that isn't there reads as nothing. A function
  // among the names gets its arguments as a list. Comparing sizes of what has none gives false.
  Value operator()(const Value& names) const;
  // Everything but nothing and false passes.
  bool passes(const Value& names) const;

  explicit operator bool() const { return _root != nullptr; }

 private:
  friend Expression compileExpression(std::string_view text, std::string* problem);
  struct Node;
  class Parser;

  std::shared_ptr<const Node> _root;
};

// An empty expression when the text doesn't compile; `problem` then says where and why.
Expression compileExpression(std::string_view text, std::string* problem = nullptr);
