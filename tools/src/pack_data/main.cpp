// Packs data/ into the game's database: pack_data DATA_FOLDER OUTPUT.db
// Complains with file and line, and leaves the old database alone then.

#include <cstdio>

#include "Packer.h"

int main(int argc, char** argv) {
  if (argc != 3) {
    std::fprintf(stderr, "usage: pack_data DATA_FOLDER OUTPUT.db\n");
    return 2;
  }
  try {
    Packer packer(std::filesystem::absolute(argv[1]).lexically_normal());
    if (!packer.read()) return 1;
    packer.write(argv[2]);
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "pack_data: %s\n", error.what());
    return 1;
  }
}
