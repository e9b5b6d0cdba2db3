/*
 * Encrypts and authenticates texts with AES-256-GCM through OpenSSL's EVP functions. A sealed text
 * is one string: 12 bytes of nonce, 16 of tag, then the ciphertext, which is as long as the plain
 * text. `sealText` joins these parts and `unsealText` cuts them apart by the same constants, so a
 * change of size or order makes texts sealed earlier unreadable.
 */
#include "foundation/Cipher.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

namespace {

constexpr size_t kKeySize = 32, kNonceSize = 12, kTagSize = 16;

using Context = std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)>;

const unsigned char* bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

}  // namespace

std::string makeCipherKey() {
  std::string key(kKeySize, '\0');
  if (RAND_bytes(bytes(key), kKeySize) != 1) throw std::runtime_error("no random bytes");
  return key;
}

std::string sealText(std::string_view text, std::string_view key, std::string_view label) {
  // The nonce is drawn anew for each call, because GCM loses its protection when one key meets the
  // same nonce twice.
  std::string nonce(kNonceSize, '\0'), sealed(text.size(), '\0'), tag(kTagSize, '\0');
  Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  int count = 0;
  // The chain stops at the first failure. GCM fixes the order: key and nonce, the label as
  // associated data (hence the null output), the text, and the tag last, since it exists only
  // after the final call.
  bool done =
      key.size() == kKeySize && RAND_bytes(bytes(nonce), kNonceSize) == 1 &&
      EVP_EncryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, bytes(key), bytes(nonce)) == 1 &&
      EVP_EncryptUpdate(context.get(), nullptr, &count, bytes(label), static_cast<int>(label.size())) == 1 &&
      EVP_EncryptUpdate(context.get(), bytes(sealed), &count, bytes(text), static_cast<int>(text.size())) == 1 &&
      EVP_EncryptFinal_ex(context.get(), bytes(sealed) + count, &count) == 1 &&
      EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, kTagSize, tag.data()) == 1;
  if (!done) throw std::runtime_error("can't encrypt");
  return nonce + tag + sealed;
}

std::optional<std::string> unsealText(std::string_view sealed, std::string_view key, std::string_view label) {
  // 28 bytes is the shortest valid input: an empty text, sealed.
  if (key.size() != kKeySize || sealed.size() < kNonceSize + kTagSize) return std::nullopt;
  std::string_view nonce = sealed.substr(0, kNonceSize), body = sealed.substr(kNonceSize + kTagSize);
  std::string tag(sealed.substr(kNonceSize, kTagSize)), text(body.size(), '\0');
  Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  int count = 0;
  // The tag must be set before the final call, which compares it. Until that succeeds the
  // decrypted bytes are unverified, so they are returned only if the whole chain passed.
  bool done = EVP_DecryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, bytes(key), bytes(nonce)) == 1 &&
              EVP_DecryptUpdate(context.get(), nullptr, &count, bytes(label), static_cast<int>(label.size())) == 1 &&
              EVP_DecryptUpdate(context.get(), bytes(text), &count, bytes(body), static_cast<int>(body.size())) == 1 &&
              EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, kTagSize, tag.data()) == 1 &&
              EVP_DecryptFinal_ex(context.get(), bytes(text) + count, &count) == 1;
  return done ? std::optional(std::move(text)) : std::nullopt;
}
