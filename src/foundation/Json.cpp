/*
 * Reads JSON into a `Value` and writes a `Value` as JSON. The parser goes through the text once,
 * and its methods return false as soon as something is wrong; the first problem is kept, and the
 * position stays where parsing stopped, from which the line number is counted. The writer walks
 * the value recursively and appends to a `JsonText`, whose buffer runs ahead of its content until
 * `take` cuts it to size.
 */
#include "foundation/Json.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <vector>

namespace {

// The outermost value has depth 0, so a value inside 200 containers is read and one inside 201 is
// refused. This bounds the recursion of `parseValue`.
constexpr int kDeepest = 200;

// Characters that stand for themselves inside a JSON text.
constexpr std::array<bool, 256> kPlain = [] {
  std::array<bool, 256> plain{};
  // Bytes from 0x80 up are plain, so UTF-8 goes through unchanged. Those below 0x20 stay false and
  // end a run in `parseText`.
  for (size_t i = 0x20; i < plain.size(); ++i) plain[i] = i != '"' && i != '\\';
  return plain;
}();

class Parser {
 public:
  explicit Parser(std::string_view text) : _at(text.data()), _begin(text.data()), _end(text.data() + text.size()) {}

  bool parseAll(Value& result) {
    if (!parseValue(result, 0)) return false;
    skipBlanks();
    return _at == _end || fail("text after the end");
  }

  // Meaningful only after a failure, while `_at` still stands at the problem.
  std::string describeProblem() const {
    auto line = 1 + std::count(_begin, _at, '\n');
    return "line " + std::to_string(line) + ": " + _problem;
  }

 private:
  bool fail(const char* problem) {
    if (!_problem[0]) _problem = problem;
    return false;
  }

  void skipBlanks() {
    while (_at < _end && (*_at == ' ' || *_at == '\n' || *_at == '\t' || *_at == '\r')) ++_at;
  }

  bool take(char c) {
    if (_at == _end || *_at != c) return false;
    ++_at;
    return true;
  }

  // Doesn't look at what follows the word. `truex` is read as `true`, and the `x` then fails in
  // the caller.
  bool takeWord(std::string_view word) {
    if (static_cast<size_t>(_end - _at) < word.size() || std::string_view(_at, word.size()) != word)
      return fail("unknown word");
    _at += word.size();
    return true;
  }

  bool parseValue(Value& result, int depth) {
    if (depth > kDeepest) return fail("nested too deeply");
    skipBlanks();
    if (_at == _end) return fail("unexpected end");
    switch (*_at) {
      case '{': return parseMap(result, depth);
      case '[': return parseList(result, depth);
      case '"': {
        std::string text;
        if (!parseText(text)) return false;
        result = Value(std::move(text));
        return true;
      }
      // The result is set before the word is checked. If the word is wrong, the whole parse fails
      // and `parseJson` drops the result.
      case 't': result = true; return takeWord("true");
      case 'f': result = false; return takeWord("false");
      case 'n': result = nullptr; return takeWord("null");
      default: return parseNumber(result);
    }
  }

  // All open maps collect their entries on one stack. When a map ends, its entries are moved into it at once.
  bool parseMap(Value& result, int depth) {
    ++_at;
    // An index, since the vector may move its entries as it grows. In `{"a":{"b":1},"c":2}` the
    // inner map puts `b` at 0, takes it off again, and only then do `a` and `c` land at 0 and 1.
    // So the entries of a map lie side by side from `first` on.
    size_t first = _entries.size();
    skipBlanks();
    if (!take('}')) {
      do {
        skipBlanks();
        // This also refuses a comma before the closing bracket.
        if (_at == _end || *_at != '"') return fail("expected a key in quotes");
        std::string key;
        if (!parseText(key)) return false;
        skipBlanks();
        if (!take(':')) return fail("expected ':'");
        Value value;
        if (!parseValue(value, depth + 1)) return false;
        _entries.push_back({std::move(key), std::move(value)});
        skipBlanks();
      } while (take(','));
      if (!take('}')) return fail("expected ',' or '}'");
    }
    result = Value::takeMap(std::span(_entries).subspan(first));
    // Drops the emptied entries, so that the enclosing map finds its own on top again.
    _entries.resize(first);
    return true;
  }

  // Works like `parseMap`, with a stack of its own. `[1,]` fails because `parseValue` finds no
  // value at the bracket.
  bool parseList(Value& result, int depth) {
    ++_at;
    size_t first = _items.size();
    skipBlanks();
    if (!take(']')) {
      do {
        Value item;
        if (!parseValue(item, depth + 1)) return false;
        _items.push_back(std::move(item));
        skipBlanks();
      } while (take(','));
      if (!take(']')) return fail("expected ',' or ']'");
    }
    result = Value::takeList(std::span(_items).subspan(first));
    _items.resize(first);
    return true;
  }

  // Reads the number both ways and keeps the integer if both readings end at the same character.
  // For `12.5` the integer stops after 12, so the result is real. An integer too large for 64 bits
  // becomes real as well, while `1e999` fails. The check for finite numbers refuses "inf" and
  // "nan", which `from_chars` accepts.
  bool parseNumber(Value& result) {
    if (parseShortInteger(result)) return true;
    int64_t integer = 0;
    double real = 0;
    auto [wholeEnd, wholeError] = std::from_chars(_at, _end, integer);
    auto [realEnd, realError] = std::from_chars(_at, _end, real);
    if (realError != std::errc() || !std::isfinite(real)) return fail("expected a value");
    if (wholeError == std::errc() && wholeEnd == realEnd)
      result = integer;
    else
      result = real;
    _at = realEnd;
    return true;
  }

  // Reads a whole number of up to 18 digits, as most numbers are. Returns false and reads nothing if it is another
  // kind.
  bool parseShortInteger(Value& result) {
    // A copy, so that `_at` hasn't moved when `parseNumber` has to start over.
    const char* at = _at;
    bool isNegative = at < _end && *at == '-';
    at += isNegative;
    int64_t number = 0;
    const char* digits = at;
    for (; at < _end && *at >= '0' && *at <= '9'; ++at) {
      // Eighteen digits stay below 10^18 and can't overflow an `int64_t`, which ends near 9.2 *
      // 10^18. A 19th digit leaves the number to the slower way.
      if (at - digits == 18) return false;
      number = 10 * number + (*at - '0');
    }
    if (at == digits || (at < _end && (*at == '.' || *at == 'e' || *at == 'E'))) return false;
    _at = at;
    result = isNegative ? -number : number;
    return true;
  }

  // Copies whole runs of plain characters at once and stops only at a quote, a backslash or a
  // control character.
  bool parseText(std::string& text) {
    ++_at;
    while (true) {
      const char* run = _at;
      while (_at < _end && kPlain[static_cast<unsigned char>(*_at)]) ++_at;
      text.append(run, _at);
      if (_at == _end) return fail("text without an end");
      if (*_at == '"') {
        ++_at;
        return true;
      }
      if (*_at != '\\') return fail("control character in a text");
      // Steps over the backslash and makes sure that `parseEscape` has a character to read.
      if (++_at == _end) return fail("text without an end");
      if (!parseEscape(text)) return false;
    }
  }

  bool parseEscape(std::string& text) {
    switch (char c = *_at++) {
      case '"':
      case '\\':
      case '/': text += c; return true;
      case 'b': text += '\b'; return true;
      case 'f': text += '\f'; return true;
      case 'n': text += '\n'; return true;
      case 'r': text += '\r'; return true;
      case 't': text += '\t'; return true;
      case 'u': {
        uint32_t code;
        if (!parseHex(code)) return false;
        if (code >= 0xD800 && code < 0xDC00) {
          uint32_t low;
          if (!(take('\\') && take('u') && parseHex(low) && low >= 0xDC00 && low < 0xE000))
            return fail("half a character");
          code = 0x10000 + ((code - 0xD800) << 10) + (low - 0xDC00);
        } else if (code >= 0xDC00 && code < 0xE000) {
          // A low half without a high one before it.
          return fail("half a character");
        }
        appendUtf8(text, code);
        return true;
      }
      default: return fail("unknown escape");
    }
  }

  bool parseHex(uint32_t& code) {
    if (_end - _at < 4) return fail("text without an end");
    auto [stop, error] = std::from_chars(_at, _at + 4, code, 16);
    // `from_chars` stops quietly at the first character that is no hex digit, so `12g4` is caught
    // by comparing `stop`.
    if (error != std::errc() || stop != _at + 4) return fail("expected four hex digits");
    _at += 4;
    return true;
  }

  // Each byte after the first carries 6 bits. 0xE9 takes two bytes: 0xC0 | 3 is 0xC3, and 0x80 |
  // 0x29 is 0xA9. `parseEscape` has already joined or refused the surrogate halves.
  static void appendUtf8(std::string& text, uint32_t code) {
    if (code < 0x80) {
      text += static_cast<char>(code);
    } else if (code < 0x800) {
      text += static_cast<char>(0xC0 | code >> 6);
      text += static_cast<char>(0x80 | (code & 0x3F));
    } else if (code < 0x10000) {
      text += static_cast<char>(0xE0 | code >> 12);
      text += static_cast<char>(0x80 | (code >> 6 & 0x3F));
      text += static_cast<char>(0x80 | (code & 0x3F));
    } else {
      text += static_cast<char>(0xF0 | code >> 18);
      text += static_cast<char>(0x80 | (code >> 12 & 0x3F));
      text += static_cast<char>(0x80 | (code >> 6 & 0x3F));
      text += static_cast<char>(0x80 | (code & 0x3F));
    }
  }

  const char* _at;
  const char* _begin;
  const char* _end;
  const char* _problem = "";
  std::vector<Value::Entry> _entries;
  std::vector<Value> _items;
};

// A text that grows by many short pieces, each added without a call into the standard library.
class JsonText {
 public:
  void operator+=(char letter) { *makeRoom(1) = letter; }
  void operator+=(std::string_view piece) {
    char* to = makeRoom(piece.size());
    for (const char letter : piece) *to++ = letter;
  }
  // Cuts off the spare room. `_size` keeps its old value, so don't add anything afterwards.
  std::string take() {
    _text.resize(_size);
    return std::move(_text);
  }

 private:
  // The size of `_text` is the room, and `_size` is the part in use. Returns where the new piece
  // goes, which holds until the next call. Growing to more than double keeps the copying rare: the
  // first letter makes room for 34.
  char* makeRoom(size_t count) {
    if (_size + count > _text.size()) [[unlikely]]
      _text.resize(2 * (_size + count) + 32);
    return _text.data() + std::exchange(_size, _size + count);
  }

  std::string _text;
  size_t _size = 0;
};

// Without the cast, bytes from 0x80 up would be negative where `char` is signed, and would count
// as control characters.
bool needsEscape(char c) { return c == '"' || c == '\\' || static_cast<unsigned char>(c) < 0x20; }

void writeEscaped(JsonText& out, char c) {
  constexpr char kHex[] = "0123456789abcdef";
  switch (c) {
    case '"': out += "\\\""; break;
    case '\\': out += "\\\\"; break;
    case '\n': out += "\\n"; break;
    case '\r': out += "\\r"; break;
    case '\t': out += "\\t"; break;
    default: out += std::string{'\\', 'u', '0', '0', kHex[c >> 4], kHex[c & 15]};
  }
}

void writeText(JsonText& out, std::string_view text) {
  out += '"';
  // Where the part not yet written begins. For `a"b`, the quote at 1 sends off `a` and its escape
  // and sets this to 2, and `b` follows after the loop.
  size_t written = 0;
  for (size_t at = 0; at < text.size(); ++at) {
    if (!needsEscape(text[at])) continue;
    out += text.substr(written, at - written);
    writeEscaped(out, text[at]);
    written = at + 1;
  }
  out += text.substr(written);
  out += '"';
}

template <class Number>
void writeNumber(JsonText& out, Number number) {
  // Enough for the longest number, a double of 24 characters, so the error of `to_chars` isn't
  // checked.
  char buffer[32];
  out += std::string_view(buffer, std::to_chars(buffer, buffer + sizeof buffer, number).ptr);
}

// Writes as many digits as it takes to read back the same number. NaN and the infinities become null.
void writeReal(JsonText& out, double number) {
  if (!std::isfinite(number)) return void(out += "null");
  // Whole numbers are written as integers, since `to_chars` would shorten 100000.0 to `1e+05`.
  // They are read back as integers, too. The limit keeps the cast within the range of `int64_t`.
  if (std::abs(number) < 1e15 && number == std::floor(number)) return writeNumber(out, static_cast<int64_t>(number));
  writeNumber(out, number);
}

void write(JsonText& out, const Value& value) {
  switch (value.getKind()) {
    case Value::Kind::kFlag: out += value.asText(); break;
    case Value::Kind::kInteger: writeNumber(out, value.asInt()); break;
    case Value::Kind::kReal: writeReal(out, value.asNumber()); break;
    case Value::Kind::kText: writeText(out, value.text()); break;
    case Value::Kind::kList: {
      // The character due before the next item: the bracket first, then commas. An empty list
      // never writes it, hence the "[]" below.
      char before = '[';
      for (const Value& item : value.items()) {
        out += before;
        write(out, item);
        before = ',';
      }
      out += value.empty() ? "[]" : "]";
      break;
    }
    case Value::Kind::kMap: {
      char before = '{';
      for (const auto& [key, item] : value.entries()) {
        out += before;
        writeText(out, key);
        out += ':';
        write(out, item);
        before = ',';
      }
      out += value.empty() ? "{}" : "}";
      break;
    }
    default: out += "null";
  }
}

}  // namespace

Value parseJson(std::string_view text) { return parseJson(text, nullptr); }

Value parseJson(std::string_view text, std::string* problem) {
  Parser parser(text);
  Value result;
  if (parser.parseAll(result)) return result;
  // On success `problem` isn't touched, so an old message stays in it.
  if (problem) *problem = parser.describeProblem();
  return {};
}

std::string writeJson(const Value& value) {
  JsonText out;
  write(out, value);
  return out.take();
}
