#pragma once

#include <cstdlib>
#include <string>
#include <vector>

#include "foundation/Json.h"
#include "foundation/Random.h"

// Makes messages that a broken or hostile peer might send. The same seed gives the same messages.
class RandomMessages {
 public:
  explicit RandomMessages(uint64_t seed) : _random(seed) {}

  // Returns how many messages a test sends: `usual`, or the number in the environment variable RANDOM_MESSAGES.
  static int count(int usual) {
    const char* wanted = std::getenv("RANDOM_MESSAGES");
    return wanted ? std::atoi(wanted) : usual;
  }

  bool oneIn(int n) { return _random.random(n) == 1; }
  size_t below(size_t n) { return static_cast<size_t>(_random.random(static_cast<int64_t>(n)) - 1); }
  template <class T>
  const T& pick(const std::vector<T>& list) {
    return list[below(list.size())];
  }

  // Adds field names and values that the receiver understands, so that some messages nearly make sense.
  void learnKey(const std::string& key) { _keys.push_back(key); }
  void learnValue(const Value& value) { _plain.push_back(value); }

  // Returns a value of any kind and shape, with keys that the game knows.
  Value value(int depth = 0) {
    int64_t kind = _random.random(depth < 4 ? 4 : 2);
    if (kind <= 2) return pick(_plain);
    Value result = kind == 3 ? Value::map() : Value::list();
    for (int64_t i = _random.random(0, 5); i > 0; --i)
      if (kind == 3)
        result.set(pick(_keys), value(depth + 1));
      else
        result.add(value(depth + 1));
    return result;
  }

  // Returns a copy of the tree with something strange in one place.
  Value twist(const Value& tree) {
    if ((!tree.isMap() && !tree.isList()) || tree.empty() || oneIn(6)) return value(2);
    size_t place = below(tree.size());
    Value twisted = tree;
    if (tree.isList())
      twisted.edit(place) = twist(tree[place]);
    else
      twisted.set(tree.entries()[place].key, twist(tree.entries()[place].value));
    return twisted;
  }

  // Returns the message with one to three faults: bytes that are changed, cut off or repeated.
  std::string damage(std::string message) {
    for (int64_t i = _random.random(3); i > 0 && !message.empty(); --i) {
      size_t at = below(message.size());
      if (oneIn(3))
        message.resize(at);
      else if (oneIn(2))
        message.insert(at, message.substr(at, 20));
      else
        message[at] = static_cast<char>(_random.random(0, 255));
    }
    return message;
  }

 private:
  Random _random;
  std::vector<Value> _plain = {{},
                               true,
                               false,
                               0,
                               -1,
                               1,
                               7,
                               2147483648,
                               -(int64_t{1} << 53),
                               int64_t{1} << 53,
                               1e308,
                               -0.5,
                               "",
                               "0",
                               "1",
                               "-3",
                               "$nil",
                               "H001",
                               "IR_Gold",
                               "' or 1=1 --",
                               "../../x",
                               "${name}",
                               "<font",
                               "\xFF\xFE",
                               std::string(5000, 'x')};
  std::vector<std::string> _keys = {"player", "bag",  "items",   "count", "id", "Id",  "level", "rid",
                                    "token",  "list", "rewards", "0",     "1",  "a.b", ""};
};
