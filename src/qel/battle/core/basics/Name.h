#pragma once

#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <string_view>

class Value;

// A name that scripts and data use: a tag, a group, a status, an id. In the battle it is a number,
// made from the text at compile time or when data comes in; the text stays for records and people.
//
//   if (buff.isMatched("BURNING")) ...
class Name {
 public:
  constexpr Name() = default;
  template <size_t N>
  consteval Name(const char (&literal)[N]) : _hash(N > 1 ? hashOf({literal, N - 1}) : 0), _text(literal) {}
  // Makes a name from data. Keeps a copy of the text as long as the program runs, except while a `BorrowedNames` lives.
  static Name of(std::string_view text);

  constexpr bool empty() const { return _hash == 0; }
  constexpr uint64_t getHash() const { return _hash; }
  // Returns a mask with one bit set, or 0 for an empty name. Sets of names use it for a quick first test.
  constexpr uint64_t getBit() const { return _hash ? uint64_t{1} << (_hash >> 58) : 0; }
  std::string_view text() const { return _text; }
  static Name fromValue(const Value& text);
  Value toValue() const;

  friend constexpr bool operator==(Name a, Name b) { return a._hash == b._hash; }

 private:
  static constexpr uint64_t hashOf(std::string_view text) {
    uint64_t h = 0xcbf29ce484222325ull;
    for (char c : text) h = (h ^ static_cast<unsigned char>(c)) * 0x100000001b3ull;
    h ^= h >> 32;
    h *= 0xd6e8feb86659fd93ull;
    return h ^ (h >> 32);
  }

  uint64_t _hash = 0;
  const char* _text = "";
};

// A set of at most `Most` names, written as one name or as a list: "BURNING", {"DEBUFF", "DOT"}. Empty names are left
// out, and so are those for which there is no room.
template <int Most>
class NamesUpTo {
 public:
  constexpr NamesUpTo() = default;
  constexpr NamesUpTo(Name name) { add(name); }
  template <size_t N>
  consteval NamesUpTo(const char (&literal)[N]) : NamesUpTo(Name(literal)) {}
  constexpr NamesUpTo(std::initializer_list<Name> names) {
    for (Name name : names) add(name);
  }

  constexpr void add(Name name) {
    if (name.empty() || _count == Most) return;
    _names[_count++] = name;
    _bits |= name.getBit();
  }
  constexpr bool has(Name name) const {
    if (!(_bits & name.getBit())) return false;
    for (Name own : *this)
      if (own == name) return true;
    return false;
  }

  constexpr const Name* begin() const { return _names; }
  constexpr const Name* end() const { return _names + _count; }
  constexpr int size() const { return _count; }
  constexpr bool empty() const { return _count == 0; }

 private:
  Name _names[Most];
  uint64_t _bits = 0;
  int _count = 0;
};
using Names = NamesUpTo<8>;
