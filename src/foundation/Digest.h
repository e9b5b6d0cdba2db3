#pragma once

#include <cstdint>
#include <string>
#include <string_view>

uint32_t crc32(std::string_view data);
// `md5` and `sha256` return lower-case hexadecimal digits.
std::string md5(std::string_view data);
std::string sha256(std::string_view data);
// Returns a code for the text, in hexadecimal digits, that only a holder of the key can compute. It doesn't give the
// key away.
std::string hmacSha256(std::string_view key, std::string_view text);
std::string base64Encode(std::string_view data);
// Returns "" if the text's length or one of its characters doesn't fit Base64. A "=" in the wrong place isn't noticed.
std::string base64Decode(std::string_view text);
// Returns random bytes, as many as `bytes` says, as hexadecimal digits. They can't be guessed.
std::string randomToken(int bytes = 16);
// Compares two secrets. The time it takes doesn't show where they differ.
bool isSameSecret(std::string_view one, std::string_view other);
