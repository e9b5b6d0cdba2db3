#include "server/features/player/account/LanguagePackages.h"

#include <filesystem>
#include <fstream>
#include <sstream>

#include "database/DataReader.h"
#include "foundation/Digest.h"
#include "server/core/GameServer.h"

// Reads only files that lie in the folder itself, whatever name the game asks for.
std::optional<std::string> LanguagePackages::read(GameServer&, std::string_view fileName) {
  const auto folder = std::filesystem::path(DataReader::getDBFilePath()).parent_path() / kWebFolder;
  std::error_code error;
  for (const auto& entry : std::filesystem::directory_iterator(folder, error)) {
    if (entry.path().filename().string() != fileName) continue;
    std::stringstream content;
    content << std::ifstream(entry.path(), std::ios::binary).rdbuf();
    return content.str();
  }
  return {};
}

Value LanguagePackages::list(GameServer& server) {
  // Worked out once: the files stay the same while the server runs, and anybody may ask for them at any time.
  static const Value kPackages = [&] {
    Value packages = Value::map();
    for (const char* language : {"JA", "ZH_CN", "ZH_TW"}) {
      const std::string file = std::string(language) + ".txt";
      const std::optional<std::string> content = read(server, file);
      if (!content || content->empty()) continue;
      packages.set(language, Value::map({{"url", file}, {"bytes", content->size()}, {"checksum", crc32(*content)}}));
    }
    return packages;
  }();
  Value packages = kPackages;
  for (const auto& [language, package] : kPackages.entries())
    packages.edit(language).set("url", server.getWebUrl() + kWebFolder + "/" + package["url"].asText());
  return packages;
}
