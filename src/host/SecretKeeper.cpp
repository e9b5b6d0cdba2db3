#include "host/SecretKeeper.h"

#include <fcntl.h>
#include <unistd.h>

#include "engine/files/Files.h"
#include "foundation/Cipher.h"
#include "foundation/Digest.h"
#include "foundation/Json.h"
#include "foundation/Log.h"

namespace {

constexpr const char* kSecretsFile = "secrets.json";
constexpr const char* kKeyFile = "secrets.key";

// Returns the key that encrypts the file, and makes it at the first use. Returns "" if the key can't be saved. Then no
// secret is written either.
std::string findKey() {
  std::string place = Files::placeToWrite(kKeyFile);
  if (place.empty()) return {};
  std::string key = Files::readText(place).value_or("");
  if (key.size() == makeCipherKey().size()) return key;
  key = makeCipherKey();
  ::unlink(place.c_str());
  int file = ::open(place.c_str(), O_WRONLY | O_CREAT | O_EXCL, 0600);
  bool isWritten = file >= 0 && ::write(file, key.data(), key.size()) == static_cast<ssize_t>(key.size());
  if (file >= 0) ::close(file);
  if (isWritten) return key;
  logError("can't write \"{}\": logins are forgotten when the game ends", place);
  return {};
}

// The decrypted secrets by name, read from the file at the first use.
struct Store {
  Value secrets = Value::map();
  std::string folder;
};

Store& store() {
  static Store instance;
  if (instance.folder == Files::getWritablePath()) return instance;
  instance = {Value::map(), Files::getWritablePath()};
  std::string file = instance.folder + kSecretsFile;
  if (!Files::exists(file)) return instance;
  std::string key = findKey();
  Value sealed = parseJson(Files::readText(file).value_or(""));
  for (const auto& [name, text] : sealed.entries())
    if (auto secret = unsealText(base64Decode(text.text()), key, name)) instance.secrets.set(name, *secret);
  return instance;
}

bool write() {
  std::string key = findKey();
  if (key.empty()) return false;
  Value sealed = Value::map();
  for (const auto& [name, secret] : store().secrets.entries())
    sealed.set(name, base64Encode(sealText(secret.text(), key, name)));
  return Files::write(kSecretsFile, writeJson(sealed));
}

}  // namespace

namespace SecretKeeper {

bool keep(std::string_view name, std::string_view secret) {
  if (store().secrets[name].text() == secret && store().secrets.has(name)) return true;
  store().secrets.set(name, secret);
  return write();
}

std::string get(std::string_view name) { return store().secrets[name].asText(); }

void forget(std::string_view name) {
  if (!store().secrets.has(name)) return;
  store().secrets.erase(name);
  write();
}

std::string findOrDraw(std::string_view name) {
  constexpr int kBytes = 32;
  if (std::string known = get(name); !known.empty()) return known;
  if (keep(name, randomToken(kBytes))) return get(name);
  store().secrets.erase(name);
  return {};
}

}  // namespace SecretKeeper
