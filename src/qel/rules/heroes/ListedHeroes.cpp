/*
 * Decides from the server's age which heroes are listed, and counts them.
 */
#include "qel/rules/heroes/ListedHeroes.h"

#include <algorithm>

#include "database/DataReader.h"

bool ListedHeroes::isShownAtAge(const Value& hero, int serverAgeDays) {
  // The default is one day more than the age, so the comparison fails without a limit.
  return hero["ShowLimit"].asNumber(serverAgeDays + 1) <= serverAgeDays;
}

int ListedHeroes::countShownAtAge(int serverAgeDays) {
  return static_cast<int>(
      std::ranges::count_if(DataReader::getDataTable("HeroBase").entries(),
                            [=](const Value::Entry& hero) { return isShownAtAge(hero.value, serverAgeDays); }));
}
