// Packs data/ into the game's database, or a translation into its package:
//   pack_data DATA_FOLDER OUTPUT.db
//   pack_data --language DATA_FOLDER/texts/ja OUTPUT.txt
// Prints mistakes with file and line. After a mistake in data/, the old database stays as it is. A translation is
// packed without the lines that can't be used.

#include <cstdio>
#include <string_view>

#include "LanguagePack.h"
#include "Packer.h"

int main(int argc, char** argv) {
  const bool isLanguage = argc == 4 && std::string_view(argv[1]) == "--language";
  if (argc != 3 && !isLanguage) {
    std::fprintf(stderr, "usage: pack_data DATA_FOLDER OUTPUT.db\n       pack_data --language FOLDER OUTPUT.txt\n");
    return 2;
  }
  try {
    if (isLanguage) return packLanguage(argv[2], argv[3]), 0;
    Packer packer(std::filesystem::absolute(argv[1]).lexically_normal());
    if (!packer.read()) return 1;
    packer.write(argv[2]);
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "pack_data: %s\n", error.what());
    return 1;
  }
}
