#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Small things that outlive the game: settings, flags, marks of the day. A missing key gives the
// default. Kept in "userDefaults.json" of the writable folder, in memory only where there is none.
// Nothing secret: that goes into the host's SecretKeeper.
namespace UserDefaults {

std::string getText(std::string_view key, std::string_view otherwise = {});
int64_t getInt(std::string_view key, int64_t otherwise = 0);
bool getFlag(std::string_view key, bool otherwise = false);
void setText(std::string_view key, std::string_view value);
void setInt(std::string_view key, int64_t value);
void setFlag(std::string_view key, bool value);
void erase(std::string_view key);

// Each world counts its players from the same id. In keys that hold this one, his number stands before it from now on;
// without a number they stay as they are.
void tellApart(std::string_view playerId, std::string_view number);

// Writes what changed. The frame loop calls this at the end of each frame.
void flush();
// Forgets what is in memory and reads the file again; for tests and for a restart of the game.
void reload();

}  // namespace UserDefaults
