#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Small values that are kept when the game ends: settings, flags, marks of the day. The getters return `otherwise` if
// the key is missing. All is stored in "userDefaults.json" in the writable folder, or in memory only if there is none.
// Secrets don't belong here but into the host's SecretKeeper.
namespace UserDefaults {

std::string getText(std::string_view key, std::string_view otherwise = {});
int64_t getInt(std::string_view key, int64_t otherwise = 0);
bool getFlag(std::string_view key, bool otherwise = false);
void setText(std::string_view key, std::string_view value);
void setInt(std::string_view key, int64_t value);
void setFlag(std::string_view key, bool value);
void erase(std::string_view key);

// Keeps players apart who have the same id on different servers. From now on, keys that contain `playerId` are stored
// with the player's `number` and a slash before the id. An empty number changes no key.
void tellApart(std::string_view playerId, std::string_view number);

// Writes the file if something has changed. The frame loop calls this once a frame.
void flush();
// From now on changes stay in memory, and the file remains as it is.
void stopSaving();
// Forgets what is in memory and reads the file again. For tests.
void reload();

}  // namespace UserDefaults
