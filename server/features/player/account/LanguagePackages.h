#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "foundation/Value.h"

class GameServer;

// The translations that this program was built with. Every game that plays here may download them.
namespace LanguagePackages {

// The folder of the packages, in web addresses and beside the tables.
inline constexpr const char* kWebFolder = "languages";

// Returns the packages by the language's name: {`url`, `bytes`, `checksum`}.
Value list(GameServer& server);
std::optional<std::string> read(GameServer& server, std::string_view fileName);

}  // namespace LanguagePackages
