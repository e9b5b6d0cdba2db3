#pragma once

#include <optional>
#include <string>
#include <string_view>

// Returns a new random key of 32 bytes.
std::string makeCipherKey();
// Encrypts a text, so that nobody can read or change it without the key. The label says what the text is for:
// `unsealText` needs the same one.
std::string sealText(std::string_view text, std::string_view key, std::string_view label);
// Returns std::nullopt if the key or the label is another one, or if the sealed text was changed.
std::optional<std::string> unsealText(std::string_view sealed, std::string_view key, std::string_view label);
