#pragma once

// While it lives, `Name::of` keeps no copy of a text that it doesn't know: such a name is good for as long as the text
// that it was made from. For what strangers send, which would else stay for ever.
class BorrowedNames {
 public:
  BorrowedNames() { ++count; }
  BorrowedNames(const BorrowedNames&) = delete;
  ~BorrowedNames() { --count; }

 private:
  friend class Name;
  static inline int count = 0;
};
