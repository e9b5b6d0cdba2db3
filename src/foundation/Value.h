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

// What has no fixed shape: server answers, table fields, event data. Nothing, a flag, a number, a
// text, a list, a map in insertion order, an object, or a function.
//
// Copies share their content until one of them is changed. Reading never throws: what is missing or
// of another kind reads as nothing, 0, "" or an empty list.
class Value {
 public:
  enum class Kind : uint8_t { kNothing, kFlag, kInteger, kReal, kText, kList, kMap, kObject, kFunction };
  struct Entry;
  using Function = Callback<Value(const Value&)>;

  // Not defaulted: only so may constants be declared without a value.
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
  // Made at once from parts that are moved out of their places. Of a repeated key the last one counts.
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
  // Numbers also from texts that hold one ("12"); `otherwise` when there is none.
  int64_t asInt(int64_t otherwise = 0) const;
  // For levels, indexes and the like; `otherwise` also for a number that doesn't fit.
  int asInt32(int otherwise = 0) const;
  double asNumber(double otherwise = 0) const;
  bool asFlag(bool otherwise = false) const;
  // Texts as they are, numbers (up to 14 digits) and flags written out; everything else gives "".
  std::string asText() const;
  // The text itself without a copy, valid while this value is; "" when it is no text.
  std::string_view text() const;
  const Function& asFunction() const;
  template <class T>
  T* asObject() const {
    return dynamic_cast<T*>(object());
  }

  // Lists and maps.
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
  // The items of a list; none for anything else. Keep the value while you walk them.
  std::span<const Value> items() const&;
  std::span<const Value> items() && = delete;
  // The entries of a map in the order in which they came; none for anything else.
  std::span<const Entry> entries() const&;
  std::span<const Entry> entries() && = delete;

  // Changing: a value of another kind becomes an empty map or list first.
  Value& set(std::string_view key, Value value);
  Value& add(Value value);
  // The value under the key, made when missing, to be changed in place.
  Value& edit(std::string_view key);
  Value& edit(size_t index);
  void erase(std::string_view key);
  void eraseAt(size_t index);

  // Makes a map a record of that table: to read a key that it lacks logs an error. `has` may ask for any.
  void markAsRecord(const Value& table);

  // As JSON, for people.
  friend std::ostream& operator<<(std::ostream& out, const Value& value);
  // By content; an integer equals the real number of the same size.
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
