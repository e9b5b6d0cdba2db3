#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Story files on disk. A downloaded file counts only with our signature. Its first line is "// signed ", an Ed25519
// signature, and the time of signing. The signature covers that time, the file's path and the rest of the file, and is
// checked with "storyPublicKey" of the package's settings. So no file can take the place of another one, and no old
// file that of a newer one.
namespace story::StoryFiles {

// True if a relative path from outside leads to a file inside its folder, on every system.
bool staysInFolder(std::string_view path);
std::string getDownloadPath(std::string_view relativePath);

// Returns std::nullopt if the file is missing or larger than 1 MB.
std::optional<std::string> read(const std::string& path);
// Reads a downloaded file. Returns std::nullopt also if its signature isn't valid.
std::optional<std::string> readSigned(std::string_view relativePath);

// Returns the time of signing in seconds since the epoch, or 0 if the file has no signature.
int64_t getSigningTime(std::string_view file);

// Returns the text with the signature in a first line, or "" if the key isn't valid.
std::string sign(std::string_view text, std::string_view relativePath, int64_t signedAt, std::string_view secretKey);

}  // namespace story::StoryFiles
