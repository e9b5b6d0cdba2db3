#pragma once

#include <cstdint>
#include <initializer_list>
#include <iosfwd>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include "foundation/Callback.h"
#include "foundation/Ref.h"

// Data without a fixed shape, such as server answers, table fields and event data: nothing, a flag, a number, a text, a
// list, a map that keeps its order, an object, or a function.
//
// Copies share their content until one of them is changed. Reading never throws: what is missing or of another kind
// reads as nothing, 0, "" or an empty list.
class Value {
 public:
  enum class Kind : uint8_t { kNothing, kFlag, kInteger, kReal, kText, kList, kMap, kObject, kFunction };
  struct Entry;
  using Function = Callback<Value(const Value&)>;

  // Not defaulted, so that constants can be declared without a value.
  Value() {}
  Value(std::nullptr_t) {}
  template <class T, std::enable_if_t<std::is_arithmetic_v<T> || std::is_enum_v<T>, int> = 0>
  Value(T number) {
    if constexpr (std::is_same_v<T, bool>) {
      _kind = Kind::kFlag;
      _flag = number;
    } else if constexpr (std::is_floating_point_v<T>) {
      _kind = Kind::kReal;
      _real = number;
    } else {
      _kind = Kind::kInteger;
      _integer = static_cast<int64_t>(number);
    }
  }
  Value(const char* text) : Value(std::string_view(text)) {}
  Value(std::string_view text);
  Value(const std::string& text) : Value(std::string_view(text)) {}
  Value(std::string&& text);
  Value(Function function);
  template <class T, std::enable_if_t<std::is_base_of_v<Object, T>, int> = 0>
  Value(const Ref<T>& object) : Value(static_cast<Object*>(object.get()), ObjectTag()) {}

  Value(const Value& other);
  Value(Value&& other) noexcept;
  ~Value();
  Value& operator=(Value other) noexcept;

  static Value list(std::initializer_list<Value> items = {});
  static Value map(std::initializer_list<Entry> entries = {});
  // `takeList` and `takeMap` build a value at once from parts, which are moved out of the span. If a key is repeated,
  // its last value counts.
  static Value takeList(std::span<Value> items);
  static Value takeMap(std::span<Entry> entries);

  Kind getKind() const { return _kind; }
  bool isNothing() const { return _kind == Kind::kNothing; }
  bool isNumber() const { return _kind == Kind::kInteger || _kind == Kind::kReal; }
  bool isText() const { return _kind == Kind::kText; }
  bool isList() const { return _kind == Kind::kList; }
  bool isMap() const { return _kind == Kind::kMap; }
  explicit operator bool() const { return !isNothing(); }

  // True for everything but nothing, false, 0, "", "0" and "false".
  bool isOn() const;
  // `asInt`, `asInt32` and `asNumber` also read a text that holds a number, such as "12", and a flag as 1 or 0. They
  // return `otherwise` if there is no number.
  int64_t asInt(int64_t otherwise = 0) const;
  // For levels, indexes and the like. Returns `otherwise` also if the number is too large for an int.
  int asInt32(int otherwise = 0) const;
  double asNumber(double otherwise = 0) const;
  // Returns `isOn()`, or `otherwise` for nothing.
  bool asFlag(bool otherwise = false) const;
  // Returns a text as it is, and numbers (fractions with up to 14 digits) and flags written out. Returns "" for
  // everything else.
  std::string asText() const;
  // Returns the text without copying it, or "" if the value is no text. Valid while the value is.
  std::string_view text() const;
  const Function& asFunction() const;
  template <class T>
  T* asObject() const {
    return dynamic_cast<T*>(object());
  }

  // For lists and maps. For all else the size is 0, and nothing is found.
  size_t size() const;
  bool empty() const { return size() == 0; }
  bool has(std::string_view key) const;
  const Value& operator[](std::string_view key) const;
  const Value& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
  const Value& operator[](const std::string& key) const { return (*this)[std::string_view(key)]; }
  template <class I, std::enable_if_t<std::is_integral_v<I>, int> = 0>
  const Value& operator[](I index) const {
    return item(static_cast<size_t>(index));
  }
  // Returns the items of a list, or none if this is no list. Keep the value while you walk through them.
  std::span<const Value> items() const&;
  std::span<const Value> items() && = delete;
  // Returns the entries of a map in the order in which they were added, or none if this is no map.
  std::span<const Entry> entries() const&;
  std::span<const Entry> entries() && = delete;

  // `set`, `add` and `edit` first turn a value of another kind into an empty map or list.
  Value& set(std::string_view key, Value value);
  Value& add(Value value);
  // Returns the value under the key or at the index, to be changed in place. Adds it if there is none.
  Value& edit(std::string_view key);
  Value& edit(size_t index);
  // `erase` and `eraseAt` do nothing if there is no such entry.
  void erase(std::string_view key);
  void eraseAt(size_t index);

  // Marks the map as a record of the game table with that name. From then on an error is logged when a missing key is
  // read, but not when `has` asks for it.
  void markAsRecord(const Value& table);

  // Writes the value for people: as JSON, or in words such as "nothing" and "an object".
  friend std::ostream& operator<<(std::ostream& out, const Value& value);
  // Compares the content. An integer equals a real number of the same size.
  friend bool operator==(const Value& a, const Value& b);

 private:
  struct ObjectTag {};
  struct TextBox;
  struct ListBox;
  struct MapBox;
  struct FunctionBox;
  Value(Object* object, ObjectTag);

  bool isShared() const { return _kind >= Kind::kText; }
  Object* object() const { return _kind == Kind::kObject ? _box : nullptr; }
  const Value& item(size_t index) const;
  ListBox& ownList();
  MapBox& ownMap();

  Kind _kind = Kind::kNothing;
  union {
    bool _flag;
    int64_t _integer = 0;
    double _real;
    Object* _box;
  };
};

struct Value::Entry {
  std::string key;
  Value value;
};
