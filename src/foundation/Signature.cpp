/*
 * Makes Ed25519 key pairs, signs texts and checks signatures through OpenSSL's EVP functions. Each
 * operation turns its Base64 key into an OpenSSL key object through `readSigningKey` and frees it
 * on return, so no state is kept between calls. Failures come back as empty keys, an empty
 * signature or false.
 */
#include "foundation/Signature.h"

#include <openssl/evp.h>

#include <memory>

#include "foundation/Cipher.h"
#include "foundation/Digest.h"

namespace {

constexpr size_t kSigningKeyBytes = 32, kSignatureBytes = 64;

using SigningKey = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;
using SigningContext = std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)>;

const unsigned char* signedBytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* roomIn(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

// `read` decides whether the bytes become a private or a public key; both are 32 bytes long in
// Ed25519. A key of another length gives a null pointer, which callers must test before use.
SigningKey readSigningKey(std::string_view base64, decltype(&EVP_PKEY_new_raw_public_key) read) {
  const std::string raw = base64Decode(base64);
  const bool isKey = raw.size() == kSigningKeyBytes;
  return {isKey ? read(EVP_PKEY_ED25519, nullptr, signedBytes(raw), raw.size()) : nullptr, EVP_PKEY_free};
}

}  // namespace

SigningKeys makeSigningKeys() { return makeSigningKeys(makeCipherKey()); }

SigningKeys makeSigningKeys(std::string_view seed) {
  const std::string secretKey = base64Encode(seed);
  // The seed itself is the raw private key. Reading it back from Base64 puts it through the same
  // length check as any other key.
  const SigningKey key = readSigningKey(secretKey, EVP_PKEY_new_raw_private_key);
  std::string publicKey(kSigningKeyBytes, '\0');
  size_t size = publicKey.size();
  if (!key || EVP_PKEY_get_raw_public_key(key.get(), roomIn(publicKey), &size) != 1) return {};
  return {secretKey, base64Encode(publicKey)};
}

std::string signText(std::string_view text, std::string_view secretKey) {
  const SigningKey key = readSigningKey(secretKey, EVP_PKEY_new_raw_private_key);
  const SigningContext context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  std::string signature(kSignatureBytes, '\0');
  size_t size = signature.size();
  // Ed25519 hashes internally, so no digest is named and the whole text goes in with one call. The
  // order of the `&&` terms keeps a null key or context away from OpenSSL.
  const bool isDone = key && context && EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
                      EVP_DigestSign(context.get(), roomIn(signature), &size, signedBytes(text), text.size()) == 1;
  return isDone ? base64Encode(signature) : "";
}

bool isSignedBy(std::string_view text, std::string_view signature, std::string_view publicKey) {
  const SigningKey key = readSigningKey(publicKey, EVP_PKEY_new_raw_public_key);
  const SigningContext context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  const std::string raw = base64Decode(signature);
  // OpenSSL may report errors with negative numbers, which would count as true, hence the
  // comparison with 1.
  return key && context && EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
         EVP_DigestVerify(context.get(), signedBytes(raw), raw.size(), signedBytes(text), text.size()) == 1;
}
