#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "foundation/Value.h"

// A condition from a table, compiled once and run often: `rp >= 500 and getHpRatio(ACTOR) < 0.5`. It knows numbers,
// texts in quotes, names, calls, `== != < <= > >=`, `and`, `or`, `not` and brackets.
class Expression {
 public:
  Expression() = default;

  // Runs the expression. Names are looked up in the map, and a missing one is `Value()`. A function gets its arguments
  // as a list. `<` and the like are false unless both sides are numbers or both are texts.
  Value operator()(const Value& names) const;
  // True unless the result is `Value()` or false. So 0 passes, too.
  bool passes(const Value& names) const;

  explicit operator bool() const { return _root != nullptr; }

 private:
  friend Expression compileExpression(std::string_view text, std::string* problem);
  struct Node;
  class Parser;

  std::shared_ptr<const Node> _root;
};

// Returns an empty expression if the text doesn't compile. `problem` then says where and why.
Expression compileExpression(std::string_view text, std::string* problem = nullptr);
