#pragma once

#include <cstdint>
#include <string>
#include <string_view>

uint32_t crc32(std::string_view data);
// In lower-case hexadecimal digits.
std::string md5(std::string_view data);
std::string sha256(std::string_view data);
// What only the holder of the key can work out of the text; it tells nothing of the key.
std::string hmacSha256(std::string_view key, std::string_view text);
std::string base64Encode(std::string_view data);
// Empty for text that is no Base64.
std::string base64Decode(std::string_view text);
// That many random bytes as hexadecimal digits, not to be guessed.
std::string randomToken(int bytes = 16);
// Takes the same time wherever the two differ.
bool isSameSecret(std::string_view one, std::string_view other);
