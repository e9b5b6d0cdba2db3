#pragma once

#include <string_view>

#include "qel/rules/collection/FavorProgress.h"

class Record;

// The player's "collection": `teams` (id to the number of steps taken), `files` (hero id to {star, quality}),
// `memories` and `stories` (id to state), `heroes` (id to {joinTime, favors, secrets, birthday, giftStatus, giftYear}).
namespace Collection {

inline constexpr int kPhaseNotOpen = 51301;

FavorProgress getFavor(const Record& player, std::string_view heroId);
int getQuality(const Record& player, std::string_view heroId);

// Adds an entry for each hero who is new to the player.
void welcomeHeroes(Record& player);
// `renewStories` opens the stories that the hero's favour has earned, `renewMemories` the memories of stage points that
// the player has passed.
void renewStories(Record& player, std::string_view heroId);
void renewMemories(Record& player);
// Offers a gift for each hero who hasn't had this year's birthday gift.
void renewBirthdays(Record& player);

// For `Shares` and tests: gives the hero the first `count` foods at no cost, as far as the hero's quality opens them.
void serveFoods(Record& player, std::string_view heroId, int count);
// Notes the hero's present star and quality in the hero's file. Values there are never lowered.
void recordInFile(Record& player, std::string_view heroId);

}  // namespace Collection
