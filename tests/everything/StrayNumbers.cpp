#include "tests/everything/StrayNumbers.h"

#include <map>
#include <regex>

#include "engine/nodes/RichText.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/heroes/hero/model/HeroList.h"
#include "qel/gameplay/player/develop/model/Player.h"

namespace {

// Returns the numbers that no view should show, each with what it is.
std::map<std::string, std::string> listStrayNumbers(Player& player) {
  std::map<std::string, std::string> stray;
  for (const auto& [id, hero] : player.getHeroList()->getHeros()) {
    const HeroMeasure placed = hero->measure(), alone = hero->preview(hero->getStanding());
    const auto compare = [&, &id = id](double withPlace, double without, std::string_view what) {
      const auto number = static_cast<int64_t>(withPlace);
      if (number >= 1000 && number != static_cast<int64_t>(without))
        stray[std::to_string(number)] = StringFormat("the {} of {} with what the place in the team adds", what, id);
    };
    compare(static_cast<double>(placed.combat), static_cast<double>(alone.combat), "combat");
    for (std::string_view kind : {HeroAttributeType::kAttack, HeroAttributeType::kDefense, HeroAttributeType::kHp})
      compare(placed.attributes[kind], alone.attributes[kind], kind);
  }
  if (const int64_t besides = player.getStrength().getPlayerCombat(); besides > 0)
    stray[std::to_string(player.getCombat() - besides)] = "a team without what counts for the player alone";
  return stray;
}

void findNumbers(const Node& node, const std::map<std::string, std::string>& stray, std::vector<std::string>& found) {
  static const std::regex kNumber("[0-9]+");
  std::string words;
  if (auto* text = dynamic_cast<const Text*>(&node)) words = text->getString();
  if (auto* text = dynamic_cast<const RichText*>(&node)) words = text->getPlainText();
  for (std::sregex_iterator number(words.begin(), words.end(), kNumber), end; number != end; ++number)
    if (const auto known = stray.find(number->str()); known != stray.end())
      found.push_back(StringFormat("{} shows {}: {}", node.describePath(), known->first, known->second));
  for (const Ref<Node>& child : node.getChildren())
    if (child->isVisible()) findNumbers(*child, stray, found);
}

}  // namespace

std::vector<std::string> findStrayNumbers(const Node& view, Player& player) {
  std::vector<std::string> found;
  findNumbers(view, listStrayNumbers(player), found);
  return found;
}
