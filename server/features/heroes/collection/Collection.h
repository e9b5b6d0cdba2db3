#pragma once

#include <string_view>

#include "qel/rules/collection/FavorProgress.h"

class Record;

// The player's "collection": `teams` (id to the steps taken), `files` (hero id to {star, quality}), `memories` and
// `stories` (id to state), `heroes` (id to {joinTime, favors, secrets, birthday, giftStatus, giftYear}).
namespace Collection {

inline constexpr int kPhaseNotOpen = 51301;

FavorProgress getFavor(const Record& player, std::string_view heroId);
int getQuality(const Record& player, std::string_view heroId);

// Gives each new hero his entry.
void welcomeHeroes(Record& player);
// Opens what the hero's favour has earned; what the passed points have.
void renewStories(Record& player, std::string_view heroId);
void renewMemories(Record& player);
// A gift waits for every hero who hasn't had this year's.
void renewBirthdays(Record& player);

// For shares and tests, without a price: his first so many foods, as far as his quality opens them.
void serveFoods(Record& player, std::string_view heroId, int count);
// Notes him in his file as he is now; what it has noted before is never lowered.
void recordInFile(Record& player, std::string_view heroId);

}  // namespace Collection
