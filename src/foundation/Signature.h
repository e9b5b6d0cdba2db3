#pragma once

#include <string>
#include <string_view>

// Ed25519. Keys and signatures are Base64.

struct SigningKeys {
  std::string secretKey, publicKey;
};
SigningKeys makeSigningKeys();
// Always the same ones for the same 32 bytes, which are as secret as the key.
SigningKeys makeSigningKeys(std::string_view seed);

// Empty when the key is none.
std::string signText(std::string_view text, std::string_view secretKey);
bool isSignedBy(std::string_view text, std::string_view signature, std::string_view publicKey);
