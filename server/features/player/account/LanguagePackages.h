#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "foundation/Value.h"

class GameServer;

// The translations that this program was built with. Whoever plays here may download them.
namespace LanguagePackages {

// Where they lie on the web.
inline constexpr const char* kWebFolder = "languages";

// By the language's name: {`url`, `bytes`, `checksum`}.
Value list(GameServer& server);
std::optional<std::string> read(GameServer& server, std::string_view fileName);

}  // namespace LanguagePackages
