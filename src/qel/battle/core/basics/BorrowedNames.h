#pragma once

// While an object of this class lives, `Name::of` keeps no copy of texts that it doesn't know. Such a name is valid
// only as long as the text that it was made from. Use it to read data from strangers, whose texts would otherwise stay
// in memory for ever.
class BorrowedNames {
 public:
  BorrowedNames() { ++count; }
  BorrowedNames(const BorrowedNames&) = delete;
  ~BorrowedNames() { --count; }

 private:
  friend class Name;
  static inline int count = 0;
};
