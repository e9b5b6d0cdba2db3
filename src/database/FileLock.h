#pragma once

#include <string>

// Keeps a file for one program at a time, by an empty one beside it ("players.db-lock"). It is free again as soon as
// the program ends, in whatever way.
class FileLock {
 public:
  // Throws std::system_error: `operation_would_block` when another program has it.
  explicit FileLock(const std::string& path);
  FileLock(const FileLock&) = delete;
  ~FileLock();

 private:
  int _file;
};
