#pragma once

#include <charconv>
#include <string_view>

#include "foundation/Value.h"

// The id of a record, given as a text or a number. Use it as a parameter only, since it may point into the caller's
// text.
class RecordId {
 public:
  RecordId(std::string_view id) : _text(id) {}
  RecordId(const std::string& id) : _text(id) {}
  RecordId(const char* id) : _text(id) {}
  template <class T, std::enable_if_t<std::is_integral_v<T> || std::is_enum_v<T>, int> = 0>
  RecordId(T number) {
    write(static_cast<int64_t>(number));
  }
  RecordId(const Value& id) : _text(id.text()) {
    if (id.isNumber()) write(id.asInt());
  }
  RecordId(const RecordId&) = delete;
  RecordId& operator=(const RecordId&) = delete;

  std::string_view text() const { return _text; }
  bool empty() const { return _text.empty(); }

 private:
  void write(int64_t number) {
    _text = {_digits, static_cast<size_t>(std::to_chars(_digits, _digits + sizeof _digits, number).ptr - _digits)};
  }

  char _digits[24];
  std::string_view _text;
};
