#include "database/FileLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <system_error>

FileLock::FileLock(const std::string& path) {
  // Follows links, so that two names of one file share the lock.
  const std::string beside = std::filesystem::weakly_canonical(path).string() + "-lock";
  _file = ::open(beside.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  if (_file >= 0 && ::flock(_file, LOCK_EX | LOCK_NB) == 0) return;
  const int problem = errno;
  if (_file >= 0) ::close(_file);
  throw std::system_error(problem, std::generic_category());
}

FileLock::~FileLock() { ::close(_file); }
