/*
 * Compiles a condition into a tree of nodes that don't change afterwards, then runs that tree
 * against a map of names. The parser descends one method per level of binding, from `or`, the
 * loosest, through `and`, `not` and comparisons to single terms. A mistake in the text is thrown
 * as a `Problem` from any depth and caught in `compileExpression`, which then returns an
 * expression without a root. Copies of an expression share one tree.
 */
#include "foundation/Expression.h"

#include <cctype>
#include <charconv>
#include <vector>

namespace {

enum class Operator { kConstant, kName, kCall, kAnd, kOr, kNot, kEqual, kUnequal, kLess, kLessEqual };

// `at` counts from 0. `compileExpression` adds 1 for the reader.
struct Problem {
  size_t at;
  std::string what;
};

// Just `Value()` and false count as untrue, so 0 and an empty text are true.
bool isTrue(const Value& value) {
  return !value.isNothing() && !(value.getKind() == Value::Kind::kFlag && !value.asFlag());
}

}  // namespace

// `run` takes the number of parts for granted: two for `and`, `or` and comparisons, one for `not`,
// as many as there are arguments for a call. The parser builds them that way.
struct Expression::Node {
  Operator op;
  Value constant;  // the value, or the name of a field or function
  std::vector<std::shared_ptr<const Node>> parts;

  Value run(const Value& names) const;
  bool isLess(const Value& a, const Value& b) const;
};

// Serves both `<` and `<=`. Mixed kinds give false either way, so `1 < "a"` and `1 > "a"` are both
// false.
bool Expression::Node::isLess(const Value& a, const Value& b) const {
  bool orEqual = op == Operator::kLessEqual;
  if (a.isNumber() && b.isNumber()) return orEqual ? a.asNumber() <= b.asNumber() : a.asNumber() < b.asNumber();
  if (a.isText() && b.isText()) return orEqual ? a.text() <= b.text() : a.text() < b.text();
  return false;
}

Value Expression::Node::run(const Value& names) const {
  switch (op) {
    case Operator::kConstant: return constant;
    case Operator::kName: return names[constant.text()];
    case Operator::kCall: {
      Value arguments = Value::list();
      // The arguments run from left to right, before the function is looked up.
      for (const auto& part : parts) arguments.add(part->run(names));
      return names[constant.text()].asFunction()(arguments);
    }
    // The result is one of the operands, not a flag: `0 and 5` gives 5. If the left side is
    // untrue, the right side doesn't run.
    case Operator::kAnd: {
      Value left = parts[0]->run(names);
      return isTrue(left) ? parts[1]->run(names) : left;
    }
    // Gives the left value if it is true, so `missing or 3` supplies a default of 3, but `0 or 3`
    // stays 0.
    case Operator::kOr: {
      Value left = parts[0]->run(names);
      return isTrue(left) ? left : parts[1]->run(names);
    }
    case Operator::kNot: return !isTrue(parts[0]->run(names));
    case Operator::kEqual: return parts[0]->run(names) == parts[1]->run(names);
    case Operator::kUnequal: return !(parts[0]->run(names) == parts[1]->run(names));
    case Operator::kLess:
    case Operator::kLessEqual: {
      Value left = parts[0]->run(names);
      return isLess(left, parts[1]->run(names));
    }
  }
  return {};
}

class Expression::Parser {
 public:
  explicit Parser(std::string_view text) : _text(text) {}

  std::shared_ptr<const Node> parseAll() {
    auto root = parseOr();
    skipSpace();
    // Whatever is left over is an error: `1 2` fails at character 3.
    if (_at < _text.size()) fail("unexpected '" + std::string(1, _text[_at]) + "'");
    return root;
  }

 private:
  using NodePtr = std::shared_ptr<const Node>;
  static NodePtr node(Operator op, Value constant, std::vector<NodePtr> parts = {}) {
    return std::make_shared<const Node>(Node{op, std::move(constant), std::move(parts)});
  }

  // `and` is read one level further down and so binds tighter: `a or b and c` becomes `a or (b and
  // c)`. The loop groups equal operators from the left.
  NodePtr parseOr() {
    NodePtr left = parseAnd();
    while (takeWord("or")) left = node(Operator::kOr, {}, {left, parseAnd()});
    return left;
  }

  NodePtr parseAnd() {
    NodePtr left = parseNot();
    while (takeWord("and")) left = node(Operator::kAnd, {}, {left, parseNot()});
    return left;
  }

  // Brackets, arguments and `not` all come back through here, so this one counter bounds the
  // recursion. `((x))` reaches a depth of 3. `not a == b` negates the whole comparison.
  NodePtr parseNot() {
    if (++_depth > 100) fail("nested too deeply");
    NodePtr result = takeWord("not") ? node(Operator::kNot, {}, {parseNot()}) : parseComparison();
    --_depth;
    return result;
  }

  NodePtr parseComparison() {
    NodePtr left = parseTerm();
    if (takeSign("==")) return node(Operator::kEqual, {}, {left, parseTerm()});
    if (takeSign("!=")) return node(Operator::kUnequal, {}, {left, parseTerm()});
    // Has to be tried before `<`, which would otherwise match and leave the `=` behind.
    if (takeSign("<=")) return node(Operator::kLessEqual, {}, {left, parseTerm()});
    if (takeSign("<")) return node(Operator::kLess, {}, {left, parseTerm()});
    // `a >= b` is stored as `b <= a`, so `b` runs first.
    if (takeSign(">=")) return node(Operator::kLessEqual, {}, {parseTerm(), left});
    if (takeSign(">")) return node(Operator::kLess, {}, {parseTerm(), left});
    return left;
  }

  NodePtr parseTerm() {
    skipSpace();
    if (_at == _text.size()) fail("unexpected end");
    if (takeSign("(")) {
      NodePtr inner = parseOr();
      expect(")");
      return inner;
    }
    char c = _text[_at];
    if (c == '"' || c == '\'') return parseText(c);
    // A minus belongs to the number. There is no arithmetic, so `-x` fails with "no number".
    if (std::isdigit(static_cast<unsigned char>(c)) || c == '-' || c == '.') return parseNumber();
    std::string_view name = peekWord();
    if (name.empty()) fail("unexpected '" + std::string(1, c) + "'");
    _at += name.size();
    if (name == "true" || name == "false") return node(Operator::kConstant, name == "true");
    if (!takeSign("(")) return node(Operator::kName, name);
    std::vector<NodePtr> arguments;
    if (!takeSign(")")) {
      do arguments.push_back(parseOr());
      while (takeSign(","));
      expect(")");
    }
    return node(Operator::kCall, name, std::move(arguments));
  }

  // There are no escapes. A text may contain the other kind of quote. If the end is missing, the
  // problem points at the opening quote, since `_at` hasn't moved yet.
  NodePtr parseText(char quote) {
    size_t end = _text.find(quote, _at + 1);
    if (end == _text.npos) fail("a text without its end");
    std::string_view content = _text.substr(_at + 1, end - _at - 1);
    _at = end + 1;
    return node(Operator::kConstant, content);
  }

  NodePtr parseNumber() {
    double number = 0;
    auto [end, error] = std::from_chars(_text.data() + _at, _text.data() + _text.size(), number);
    if (error != std::errc()) fail("no number");
    _at = static_cast<size_t>(end - _text.data());
    return node(Operator::kConstant, number);
  }

  void skipSpace() {
    while (_at < _text.size() && std::isspace(static_cast<unsigned char>(_text[_at]))) ++_at;
  }
  std::string_view peekWord() {
    skipSpace();
    size_t end = _at;
    while (end < _text.size() && (std::isalnum(static_cast<unsigned char>(_text[end])) || _text[end] == '_')) ++end;
    return _text.substr(_at, end - _at);
  }
  // Compares the whole word, so the name `order` isn't taken for `or`.
  bool takeWord(std::string_view word) {
    if (peekWord() != word) return false;
    _at += word.size();
    return true;
  }
  bool takeSign(std::string_view sign) {
    skipSpace();
    if (!_text.substr(_at).starts_with(sign)) return false;
    _at += sign.size();
    return true;
  }
  void expect(std::string_view sign) {
    if (!takeSign(sign)) fail("expected '" + std::string(sign) + "'");
  }
  [[noreturn]] void fail(std::string what) const { throw Problem{_at, std::move(what)}; }

  std::string_view _text;
  size_t _at = 0;
  int _depth = 0;
};

Value Expression::operator()(const Value& names) const { return _root ? _root->run(names) : Value(); }

bool Expression::passes(const Value& names) const { return isTrue((*this)(names)); }

Expression compileExpression(std::string_view text, std::string* problem) {
  Expression expression;
  try {
    // The root is set only once the whole text has been parsed, so a failure leaves the expression
    // empty.
    expression._root = Expression::Parser(text).parseAll();
  } catch (const Problem& error) {
    if (problem) *problem = "character " + std::to_string(error.at + 1) + ": " + error.what;
  }
  return expression;
}
