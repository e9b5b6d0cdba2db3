/*
 * Stores data of changing kind in a small tagged value: flags and numbers lie in the value itself,
 * texts, lists, maps, objects and functions in a reference-counted box that copies share. Readers
 * check the kind first and fall back to a default. Changes go through `ownList` or `ownMap`, which
 * give the value a box of its own before anything is altered, so other holders of the old box
 * don't see the change. Maps keep their entries in a vector and, once large, find keys through a
 * hash index that must stay in step with it.
 */
#include "foundation/Value.h"

#include <bit>
#include <charconv>
#include <cmath>
#include <cstring>
#include <iterator>
#include <ostream>
#include <vector>

#include "foundation/Json.h"
#include "foundation/Log.h"

namespace {

const Value kNothingValue;
const Value::Function kNoFunction;

// Maps with this many keys or more get an index. In smaller ones it is faster to look through the keys.
constexpr size_t kIndexFrom = 16;

// Keys are short and looked up all the time. These functions compare them by words of several bytes, without a call
// into the library.
template <class Word>
Word wordAt(const char* letters) {
  // The letters may start at any address, so they are copied, not read through a cast pointer.
  Word word;
  std::memcpy(&word, letters, sizeof word);
  return word;
}

// Packs all letters of a key that has fewer than eight into a number. Compare only keys of the same length.
inline uint64_t packShortKey(std::string_view key) {
  const size_t size = key.size();
  // The two halves overlap: "level" gives "leve" and "evel", which together hold every letter.
  // Below four letters, the next line repeats letters instead.
  if (size >= 4) return uint64_t{wordAt<uint32_t>(key.data())} << 32 | wordAt<uint32_t>(key.data() + size - 4);
  return size == 0 ? 0 : uint8_t(key[0]) << 16 | uint8_t(key[size / 2]) << 8 | uint8_t(key[size - 1]);
}

inline bool isSameKey(std::string_view a, std::string_view b) {
  if (a.size() != b.size()) return false;
  if (a.size() < 8) return packShortKey(a) == packShortKey(b);
  // The last word is read back from the end and may overlap the one before: a key of 20 letters is
  // compared at 0, 8 and 12, so nothing past its end is read.
  const size_t last = a.size() - 8;
  for (size_t i = 0; i < last; i += 8)
    if (wordAt<uint64_t>(a.data() + i) != wordAt<uint64_t>(b.data() + i)) return false;
  return wordAt<uint64_t>(a.data() + last) == wordAt<uint64_t>(b.data() + last);
}

// The hash also depends on where the program lies in memory, which changes with every start. Otherwise a stranger could
// send a map whose keys all have the same hash, and keep us busy for seconds.
inline size_t hashKey(std::string_view key) {
  const uint64_t secret = reinterpret_cast<uintptr_t>(&kNothingValue);
  uint64_t hash = key.size() ^ secret;
  // The shift leaves the constant's lowest 16 bits as they are, so the factor stays odd and can't
  // become 0.
  const auto mixIn = [&hash, factor = 0x9E3779B97F4A7C15u ^ secret << 16](uint64_t word) {
    const auto product = static_cast<unsigned __int128>(hash ^ word) * factor;
    hash = static_cast<uint64_t>(product) ^ static_cast<uint64_t>(product >> 64);
  };
  for (size_t i = 0; i + 8 < key.size(); i += 8) mixIn(wordAt<uint64_t>(key.data() + i));
  mixIn(key.size() < 8 ? packShortKey(key) : wordAt<uint64_t>(key.data() + key.size() - 8));
  return hash;
}

}  // namespace

struct Value::TextBox final : Object {
  explicit TextBox(std::string_view t) : text(t) {}
  explicit TextBox(std::string&& t) : text(std::move(t)) {}
  std::string text;
};

struct Value::ListBox final : Object {
  std::vector<Value> items;
};

// The entries are the data, the index is derived from them. While there is an index, add and
// remove entries only through `append` and `erase`, or `find` returns wrong positions.
struct Value::MapBox final : Object {
  std::vector<Entry> entries;
  // For large maps: a hash table with the entries' positions, plus one. 0 is a free slot. Empty until it is needed.
  mutable std::vector<uint32_t> index;
  // The name of the game table that the map is a record of; nothing for other maps.
  Value table;

  // Returns the number of entries if there is no such key.
  size_t find(std::string_view key) const {
    if (entries.size() < kIndexFrom) {
      for (size_t i = 0; i < entries.size(); ++i)
        if (isSameKey(entries[i].key, key)) return i;
      return entries.size();
    }
    if (index.empty()) makeIndex();
    uint32_t place = index[slotOf(key)];
    return place == 0 ? entries.size() : place - 1;
  }

  void append(Entry&& entry) {
    if (entries.empty()) entries.reserve(4);
    entries.push_back(std::move(entry));
    if (index.empty()) return;
    // Keeps the table at most half full. 16 entries get 64 slots; the 33rd clears the index, and
    // the next `find` makes one with 256.
    if (2 * entries.size() > index.size())
      index.clear();
    else
      index[slotOf(entries.back().key)] = static_cast<uint32_t>(entries.size());
  }

  void erase(size_t position) {
    // Must come first, since the index reaches a key only through its entry.
    if (!index.empty()) dropFromIndex(position);
    entries.erase(entries.begin() + static_cast<ptrdiff_t>(position));
  }

  // Leaves one entry for each key, as if they had been set one by one: at the place of the first, with the value of the
  // last.
  void dropRepeatedKeys() {
    // `find` returns the first entry with a key, so a repeated one is found at a smaller position
    // than its own.
    bool isRepeated = false;
    for (size_t i = 0; i < entries.size() && !isRepeated; ++i) isRepeated = find(entries[i].key) != i;
    if (!isRepeated) return;
    std::vector<Entry> all = std::move(entries);
    entries.clear();
    index.clear();
    for (Entry& entry : all) {
      size_t place = find(entry.key);
      if (place == entries.size())
        append(std::move(entry));
      else
        entries[place].value = std::move(entry.value);
    }
  }

 private:
  // Returns the slot of the index that holds the key, or the free slot where it would go.
  size_t slotOf(std::string_view key) const {
    // The size is a power of two, so the mask works as a remainder. The search ends because at
    // least half of the slots are free.
    size_t mask = index.size() - 1, slot = hashKey(key) & mask;
    while (index[slot] != 0 && !isSameKey(entries[index[slot] - 1].key, key)) slot = (slot + 1) & mask;
    return slot;
  }

  void dropFromIndex(size_t position) {
    const size_t mask = index.size() - 1;
    size_t hole = slotOf(entries[position].key);
    // Keys that weren't put into this slot because it was taken move up into it.
    for (size_t next = (hole + 1) & mask; index[next] != 0; next = (next + 1) & mask) {
      // An entry must stay if its home lies behind the hole, or a search from there would miss it.
      // With the hole at 5 and the entry at 7, home 5 gives 2 >= 2 and it moves; home 6 gives 1 >=
      // 2 and it stays.
      const size_t home = hashKey(entries[index[next] - 1].key) & mask;
      if (((next - home) & mask) >= ((next - hole) & mask)) index[std::exchange(hole, next)] = index[next];
    }
    index[hole] = 0;
    if (position + 1 == entries.size()) return;
    // Goes through the index in blocks of fixed size, which the compiler turns into vector instructions. The index's
    // size is a multiple of the block's.
    constexpr size_t kBlock = 8;
    // Slots hold positions plus one. Dropping entry 2 takes out the 3, so 4 becomes 3, while 1, 2
    // and the free 0 stay.
    const auto dropped = static_cast<uint32_t>(position + 1);
    for (uint32_t *block = index.data(), *end = block + index.size(); block != end; block += kBlock)
      for (size_t i = 0; i < kBlock; ++i) block[i] -= block[i] > dropped;
  }

  void makeIndex() const {
    index.assign(std::bit_ceil(4 * entries.size()), 0);
    // Keeps the first entry of a repeated key, which `dropRepeatedKeys` counts on.
    for (size_t i = 0; i < entries.size(); ++i)
      if (uint32_t& place = index[slotOf(entries[i].key)]; place == 0) place = static_cast<uint32_t>(i + 1);
  }
};

struct Value::FunctionBox final : Object {
  explicit FunctionBox(Function f) : function(std::move(f)) {}
  Function function;
};

Value::Value(std::string_view text) : _kind(Kind::kText) { _box = new TextBox(text); }
Value::Value(std::string&& text) : _kind(Kind::kText) { _box = new TextBox(std::move(text)); }

Value::Value(Function function) {
  // An empty function is kept as nothing, not as a function that can't be called.
  if (!function) return;
  _kind = Kind::kFunction;
  _box = new FunctionBox(std::move(function));
}

Value::Value(Object* object, ObjectTag) {
  if (!object) return;
  _kind = Kind::kObject;
  _box = object;
  _box->retain();
}

Value::Value(const Value& other) : _kind(other._kind), _integer(other._integer) {
  if (isShared()) {
    _box = other._box;
    _box->retain();
  }
}

Value::Value(Value&& other) noexcept : _kind(other._kind), _integer(other._integer) {
  if (isShared()) _box = other._box;
  // The reference goes over uncounted. The other value must become nothing, or its destructor
  // would release the box a second time.
  other._kind = Kind::kNothing;
}

Value::~Value() {
  if (isShared()) _box->release();
}

// The parameter is a value of its own, so `v = v["a"]` works: the old map is released only when
// `other` goes, after the swap.
Value& Value::operator=(Value other) noexcept {
  std::swap(_kind, other._kind);
  std::swap(_integer, other._integer);
  return *this;
}

Value Value::list(std::initializer_list<Value> items) {
  Value value;
  value.ownList().items = items;
  return value;
}

Value Value::map(std::initializer_list<Entry> entries) {
  Value value;
  value.ownMap().entries.reserve(entries.size());
  for (const Entry& entry : entries) value.set(entry.key, entry.value);
  return value;
}

Value Value::takeList(std::span<Value> items) {
  Value value;
  value.ownList().items.assign(std::make_move_iterator(items.begin()), std::make_move_iterator(items.end()));
  return value;
}

Value Value::takeMap(std::span<Entry> entries) {
  Value value;
  MapBox& map = value.ownMap();
  // The entries go in past `append`, which works only because the box is new and has no index.
  map.entries.assign(std::make_move_iterator(entries.begin()), std::make_move_iterator(entries.end()));
  map.dropRepeatedKeys();
  return value;
}

bool Value::isOn() const {
  switch (_kind) {
    case Kind::kNothing: return false;
    case Kind::kFlag: return _flag;
    case Kind::kInteger: return _integer != 0;
    case Kind::kReal: return _real != 0;
    case Kind::kText: return !text().empty() && text() != "0" && text() != "false";
    // Lists and maps are on even when empty.
    default: return true;
  }
}

int64_t Value::asInt(int64_t otherwise) const {
  if (_kind == Kind::kInteger) return _integer;
  if (_kind == Kind::kFlag) return _flag;
  // Reads integers directly, since a double can't hold all of them above 2^53. In "1e3" or "12.7"
  // the integer ends before the text does, so these go on to `asNumber` and give 1000 and 12.
  if (_kind == Kind::kText) {
    int64_t number = 0;
    std::string_view t = text();
    auto [end, error] = std::from_chars(t.data(), t.data() + t.size(), number);
    if (error == std::errc() && end == t.data() + t.size()) return number;
  }
  double real = asNumber(NAN);
  // The limits lie just inside the range of int64_t, beyond which the cast is undefined. The
  // negated test also catches NAN, which stands for no number here.
  if (!(real >= -9.2233720368547e18 && real <= 9.2233720368547e18)) return otherwise;
  return static_cast<int64_t>(real);
}

int Value::asInt32(int otherwise) const {
  const int64_t number = asInt(otherwise);
  return number >= INT32_MIN && number <= INT32_MAX ? static_cast<int>(number) : otherwise;
}

double Value::asNumber(double otherwise) const {
  switch (_kind) {
    case Kind::kInteger: return static_cast<double>(_integer);
    case Kind::kReal: return _real;
    case Kind::kFlag: return _flag;
    case Kind::kText: {
      double number = 0;
      std::string_view t = text();
      auto [end, error] = std::from_chars(t.data(), t.data() + t.size(), number);
      return error == std::errc() && end == t.data() + t.size() && !t.empty() ? number : otherwise;
    }
    default: return otherwise;
  }
}

bool Value::asFlag(bool otherwise) const { return isNothing() ? otherwise : isOn(); }

std::string Value::asText() const {
  char buffer[32];
  switch (_kind) {
    case Kind::kText: return std::string(text());
    case Kind::kFlag: return _flag ? "true" : "false";
    case Kind::kInteger: return std::to_string(_integer);
    case Kind::kReal:
      // Whole numbers get no fraction or exponent: 3.0 gives "3". Below 1e15 the cast can't
      // overflow.
      if (std::abs(_real) < 1e15 && _real == std::floor(_real)) return std::to_string(static_cast<int64_t>(_real));
      // Fourteen digits, as people read it: 0.07 * 100 is 7.
      return std::string(buffer,
                         std::to_chars(buffer, buffer + sizeof buffer, _real, std::chars_format::general, 14).ptr);
    default: return {};
  }
}

std::string_view Value::text() const {
  return _kind == Kind::kText ? std::string_view(static_cast<TextBox*>(_box)->text) : std::string_view();
}

const Value::Function& Value::asFunction() const {
  return _kind == Kind::kFunction ? static_cast<FunctionBox*>(_box)->function : kNoFunction;
}

size_t Value::size() const {
  if (_kind == Kind::kList) return static_cast<ListBox*>(_box)->items.size();
  if (_kind == Kind::kMap) return static_cast<MapBox*>(_box)->entries.size();
  return 0;
}

const Value& Value::operator[](std::string_view key) const {
  if (_kind != Kind::kMap) return kNothingValue;
  auto& map = *static_cast<MapBox*>(_box);
  size_t i = map.find(key);
  // The reference points into the map's vector, so it holds only until the map is changed or
  // released.
  if (i < map.entries.size()) return map.entries[i].value;
  if (map.table) logError("the table \"{}\" has no column \"{}\"", map.table.text(), key);
  return kNothingValue;
}

bool Value::has(std::string_view key) const {
  if (_kind != Kind::kMap) return false;
  auto& map = *static_cast<MapBox*>(_box);
  size_t i = map.find(key);
  // A key that holds nothing counts as missing.
  return i < map.entries.size() && !map.entries[i].value.isNothing();
}

// If the map is shared, `ownMap` splits it first, so only this value's map is marked.
void Value::markAsRecord(const Value& table) { ownMap().table = table; }

std::ostream& operator<<(std::ostream& out, const Value& value) {
  if (value.isNothing()) return out << "nothing";
  if (value.getKind() == Value::Kind::kObject) return out << "an object";
  if (value.getKind() == Value::Kind::kFunction) return out << "a function";
  return out << writeJson(value);
}

// An index of -1 arrives here as the largest size_t and so gives nothing.
const Value& Value::item(size_t index) const { return index < items().size() ? items()[index] : kNothingValue; }

std::span<const Value> Value::items() const& {
  if (_kind != Kind::kList) return {};
  return static_cast<ListBox*>(_box)->items;
}

std::span<const Value::Entry> Value::entries() const& {
  if (_kind != Kind::kMap) return {};
  return static_cast<MapBox*>(_box)->entries;
}

Value::ListBox& Value::ownList() {
  // The kind is tested first because `_box` holds a pointer only for the boxed kinds.
  if (_kind != Kind::kList || _box->getRefCount() > 1) {
    auto* box = new ListBox;
    // Copies one level: inner lists and maps stay shared until they are changed themselves.
    if (_kind == Kind::kList) box->items = static_cast<ListBox*>(_box)->items;
    Value changed;
    changed._kind = Kind::kList;
    changed._box = box;
    *this = std::move(changed);
  }
  return *static_cast<ListBox*>(_box);
}

Value::MapBox& Value::ownMap() {
  if (_kind != Kind::kMap || _box->getRefCount() > 1) {
    auto* box = new MapBox;
    // Only the entries are copied. `find` makes a new index when it needs one, and the record mark
    // stays with the old box.
    if (_kind == Kind::kMap) box->entries = static_cast<MapBox*>(_box)->entries;
    Value changed;
    changed._kind = Kind::kMap;
    changed._box = box;
    *this = std::move(changed);
  }
  return *static_cast<MapBox*>(_box);
}

Value& Value::set(std::string_view key, Value value) {
  // For a map, `v.set("a", v)` makes no circle: the parameter also holds the box, so `ownMap`
  // gives `v` a new one.
  edit(key) = std::move(value);
  return *this;
}

Value& Value::add(Value value) {
  ownList().items.push_back(std::move(value));
  return *this;
}

Value& Value::edit(std::string_view key) {
  MapBox& map = ownMap();
  size_t i = map.find(key);
  // `append` puts the new entry at the end, which is position `i`, so the return below fits both
  // cases.
  if (i == map.entries.size()) {
    map.append({std::string(key), Value()});
  }
  return map.entries[i].value;
}

Value& Value::edit(size_t index) {
  auto& items = ownList().items;
  // Fills the gap with nothing: `edit(5)` on a list of two makes six items, and the last four are
  // nothing.
  if (index >= items.size()) items.resize(index + 1);
  return items[index];
}

void Value::erase(std::string_view key) {
  // Without this test, `ownMap` would turn a text or a list into an empty map.
  if (!isMap()) return;
  MapBox& map = ownMap();
  size_t i = map.find(key);
  if (i != map.entries.size()) map.erase(i);
}

void Value::eraseAt(size_t index) {
  // A value that is no list also ends here, as it has no items; `ownList` would replace it by an
  // empty list.
  if (index >= items().size()) return;
  auto& items = ownList().items;
  items.erase(items.begin() + static_cast<ptrdiff_t>(index));
}

bool operator==(const Value& a, const Value& b) {
  // 3 equals 3.0. Two integers don't come here and are compared exactly below.
  if (a.isNumber() && b.isNumber() && a._kind != b._kind) return a.asNumber() == b.asNumber();
  if (a._kind != b._kind) return false;
  if (a.isShared() && a._box == b._box) return true;
  switch (a._kind) {
    case Value::Kind::kNothing: return true;
    case Value::Kind::kFlag: return a._flag == b._flag;
    case Value::Kind::kInteger: return a._integer == b._integer;
    case Value::Kind::kReal: return a._real == b._real;
    case Value::Kind::kText: return a.text() == b.text();
    case Value::Kind::kObject: return a._box == b._box;
    case Value::Kind::kFunction: return a.asFunction() == b.asFunction();
    case Value::Kind::kList: {
      if (a.size() != b.size()) return false;
      for (size_t i = 0; i < a.size(); ++i)
        if (!(a.items()[i] == b.items()[i])) return false;
      return true;
    }
    case Value::Kind::kMap: {
      if (a.size() != b.size()) return false;
      for (const Value::Entry& entry : a.entries())
        if (!b.has(entry.key) && !entry.value.isNothing())
          return false;
        else if (!(b[entry.key] == entry.value))
          return false;
      return true;
    }
  }
  return false;
}
