#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Story files on disk. A downloaded one counts only with our signature: its first line is "// signed ", an Ed25519
// signature and when it was made. The signature covers that time, the file's path and the rest, and is checked with
// "storyPublicKey" of the package's settings. So no file takes another's place, nor an old one that of its successor.
namespace story::StoryFiles {

// Whether a relative path from outside means a file inside its folder, on every system.
bool staysInFolder(std::string_view path);
std::string getDownloadPath(std::string_view relativePath);

// Nothing for a file that is missing or larger than 1 MB.
std::optional<std::string> read(const std::string& path);
// A downloaded one; nor for one without a valid signature.
std::optional<std::string> readSigned(std::string_view relativePath);

// In seconds; 0 for a file without a signature.
int64_t getSigningTime(std::string_view file);

// The text with its first line in front; empty when the key is none.
std::string sign(std::string_view text, std::string_view relativePath, int64_t signedAt, std::string_view secretKey);

}  // namespace story::StoryFiles
