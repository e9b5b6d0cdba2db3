#include <unistd.h>

#include <cstdlib>

namespace {

const bool kIsThere = chdir(SOURCE_FOLDER) == 0 || (std::abort(), false);

}  // namespace
