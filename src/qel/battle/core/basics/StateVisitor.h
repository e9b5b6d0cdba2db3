#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Visits all that steers a battle. Each class lists its fields once, in `visitState`; checksum, comparison and printing
// are visitors.
class StateVisitor {
 public:
  // Called before the fields of an object, which has a name such as "left.2".
  virtual void enter(const std::string& object) = 0;

  void operator()(const char* field, double value) { visitReal(field, value); }
  template <class T>
  requires std::integral<T> || std::is_enum_v<T>
  void operator()(const char* field, T value) { visitInteger(field, static_cast<int64_t>(value)); }

 protected:
  ~StateVisitor() = default;
  virtual void visitReal(const char* field, double value) = 0;
  virtual void visitInteger(const char* field, int64_t value) = 0;
};

class StateChecksum : public StateVisitor {
 public:
  void enter(const std::string& object) override;
  uint64_t get() const { return _sum; }

 private:
  void add(uint64_t value);
  void visitReal(const char* field, double value) override;
  void visitInteger(const char* field, int64_t value) override;

  uint64_t _sum = 0;
};

// The state in words, a line for each field: "left.2 hp 300".
class StateLines : public StateVisitor {
 public:
  void enter(const std::string& object) override { _object = object; }
  const std::vector<std::string>& get() const { return _lines; }

 private:
  void visitReal(const char* field, double value) override;
  void visitInteger(const char* field, int64_t value) override;

  std::string _object;
  std::vector<std::string> _lines;
};
