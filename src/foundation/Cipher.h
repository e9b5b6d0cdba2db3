#pragma once

#include <optional>
#include <string>
#include <string_view>

// A fresh random key.
std::string makeCipherKey();
// Keeps a text from being read or changed without the key (32 bytes). The label says what it is for;
// another label doesn't open it.
std::string sealText(std::string_view text, std::string_view key, std::string_view label);
std::optional<std::string> unsealText(std::string_view sealed, std::string_view key, std::string_view label);
