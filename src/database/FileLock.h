#pragma once

#include <string>

// Reserves a file for one program at a time, by an empty file beside it ("players.db-lock"). The reservation ends with
// this object, and also if the program crashes.
class FileLock {
 public:
  // Throws std::system_error. Its code is `operation_would_block` if another program has reserved the file.
  explicit FileLock(const std::string& path);
  FileLock(const FileLock&) = delete;
  ~FileLock();

 private:
  int _file;
};
