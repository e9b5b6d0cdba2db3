#pragma once

#include <string>
#include <string_view>

// Signatures by Ed25519. Keys and signatures are written in Base64.

struct SigningKeys {
  std::string secretKey, publicKey;
};
SigningKeys makeSigningKeys();
// Returns always the same keys for the same seed of 32 bytes, and empty keys for a seed of another length. The seed
// must be kept as secret as the secret key.
SigningKeys makeSigningKeys(std::string_view seed);

// Returns "" if the key isn't valid.
std::string signText(std::string_view text, std::string_view secretKey);
bool isSignedBy(std::string_view text, std::string_view signature, std::string_view publicKey);
