/*
 * Converts C++ data to `Value` and back, choosing the way by the type at compile time. `toValue`
 * and `fromValue` work down through lists, maps, optionals and structs part by part, and a
 * struct's `visitFields` names its members. Reading starts from a default object and overwrites
 * what the data has. Writing compares with a default object and leaves out what is equal. So a
 * field that was left out comes back right only while its default stays the same.
 */
#pragma once

#include <array>
#include <concepts>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "foundation/Value.h"

// Lists the fields of a struct once, to read and write it as plain data:
//
//   struct Point {
//     int x = 0, y = 0;
//     template <class Self, class Visitor>
//     static void visitFields(Self& self, Visitor&& visit) {
//       visit("x", self.x, kRequired);
//       visit("y", self.y);
//     }
//   };
//
// `toValue(point)` leaves out optional fields that have their default value. `fromValue<Point>(value)` gives missing
// fields their default value.
//
// A type with a plain form of its own has `Value toValue() const` and `static T fromValue(const Value&)` instead.
enum Need { kOptional, kRequired };

// Declared ahead of the namespace because its templates call both functions, also for types such
// as int, for which a later declaration wouldn't be found.
template <class T>
Value toValue(const T& field);
template <class T>
T fromValue(const Value& value);

namespace fields {

template <class T>
struct IsList : std::false_type {};
template <class T>
struct IsList<std::vector<T>> : std::true_type {};
template <class T>
struct IsMap : std::false_type {};
template <class T>
struct IsMap<std::map<std::string, T>> : std::true_type {};
template <class T>
struct IsArray : std::false_type {};
template <class T, size_t N>
struct IsArray<std::array<T, N>> : std::true_type {};
template <class T>
struct IsShared : std::false_type {};
// Only pointers to const count, as the object may have several holders.
template <class T>
struct IsShared<std::shared_ptr<const T>> : std::true_type {};
template <class T>
struct IsOptional : std::false_type {};
template <class T>
struct IsOptional<std::optional<T>> : std::true_type {};

// Lists and maps count as the same only if both are empty, so one with items is always written,
// even if it equals the default.
template <class T>
bool isSame(const T& a, const T& b) {
  if constexpr (IsList<T>::value || IsMap<T>::value)
    return a.empty() && b.empty();
  else if constexpr (std::equality_comparable<T>)
    return a == b;
  else
    return toValue(a) == toValue(b);
}

template <class T>
void readFields(const Value& value, T& data);

template <class T>
void read(const Value& value, T& field) {
  if constexpr (std::is_same_v<T, Value>) {
    field = value;
  } else if constexpr (requires { T::fromValue(value); }) {
    field = T::fromValue(value);
  } else if constexpr (std::is_same_v<T, std::string>) {
    field = value.asText();
  } else if constexpr (std::is_same_v<T, bool>) {
    // Has to come before the integral types, as bool is one of them.
    field = value.asFlag();
  } else if constexpr (std::is_floating_point_v<T>) {
    field = static_cast<T>(value.asNumber(field));
  } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
    field = static_cast<T>(value.asInt(static_cast<int64_t>(field)));
  } else if constexpr (IsOptional<T>::value) {
    // Nothing leaves the optional as it was. Otherwise it gets a fresh default object to read
    // into.
    if (!value.isNothing()) read(value, field.emplace());
  } else if constexpr (IsShared<T>::value) {
    // Makes a new object, so one that the pointer held before stays unchanged for its other
    // holders.
    field = std::make_shared<typename T::element_type>(fromValue<std::remove_const_t<typename T::element_type>>(value));
  } else if constexpr (IsList<T>::value) {
    field.clear();
    for (const Value& item : value.items()) read(item, field.emplace_back());
  } else if constexpr (IsArray<T>::value) {
    for (size_t i = 0; i < field.size(); ++i) read(value[i], field[i]);
  } else if constexpr (IsMap<T>::value) {
    field.clear();
    for (const Value::Entry& entry : value.entries()) read(entry.value, field[entry.key]);
  } else {
    readFields(value, field);
  }
}

// Reads the fields that the value has. The others stay as they are.
template <class T>
void readFields(const Value& value, T& data) {
  // The need isn't used here, it only matters for writing.
  T::visitFields(data, [&value](const char* name, auto& member, Need = kOptional) {
    const Value& found = value[name];
    if (!found.isNothing()) read(found, member);
  });
}

template <class T>
Value writeFields(const T& data) {
  static const T defaults{};
  Value map = Value::map();
  T::visitFields(data, [&](const char* name, const auto& member, Need need = kOptional) {
    // A member is compared with the one at the same offset in the default object, so `visitFields`
    // may only visit members that lie inside the object itself.
    const auto offset = reinterpret_cast<const char*>(&member) - reinterpret_cast<const char*>(&data);
    using Member = std::remove_cvref_t<decltype(member)>;
    const auto& byDefault = *reinterpret_cast<const Member*>(reinterpret_cast<const char*>(&defaults) + offset);
    // With the `Point` above, {0, 0} gives {"x": 0}: x is required, and y has its default.
    if (need == kRequired || !isSame(member, byDefault)) map.set(name, toValue(member));
  });
  return map;
}

}  // namespace fields

template <class T>
Value toValue(const T& field) {
  if constexpr (std::is_same_v<T, Value> || std::is_arithmetic_v<T> || std::is_enum_v<T> ||
                std::is_same_v<T, std::string>) {
    return field;
  } else if constexpr (requires { field.toValue(); }) {
    return field.toValue();
  } else if constexpr (fields::IsOptional<T>::value || fields::IsShared<T>::value) {
    // An empty optional or a null pointer becomes an empty value.
    return field ? toValue(*field) : Value();
  } else if constexpr (fields::IsList<T>::value || fields::IsArray<T>::value) {
    Value list = Value::list();
    for (const auto& item : field) list.add(toValue(item));
    return list;
  } else if constexpr (fields::IsMap<T>::value) {
    Value map = Value::map();
    for (const auto& [key, item] : field) map.set(key, toValue(item));
    return map;
  } else {
    return fields::writeFields(field);
  }
}

template <class T>
T fromValue(const Value& value) {
  // Even types with a `fromValue` of their own need a default constructor for this.
  T data{};
  fields::read(value, data);
  return data;
}
