#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "qel/rules/effects/Effects.h"

class Hero;
class Player;
class HeroPrototype;

// Explains where a hero's attributes come from in one environment (a battle mode), as the rows of the console's
// inspector.
class AttrReport {
 public:
  struct Row {
    std::string text;
    Color color;
    float size = 22;
  };
  // Amounts by their source, for each factor of the attribute's formula ('a' to 'f').
  using Bonuses = std::map<char, std::map<std::string, double>>;

  AttrReport(Player& player, const Hero& hero, std::string evnType);

  const std::vector<Row>& getRows() const { return _rows; }
  Bonuses findBonuses(std::string_view attrType) const;

 private:
  void createAttr();
  void addSingleAttr(std::string text, Color color = {}, bool closeLine = false, float size = 22);
  void getStrByAttrType(std::string_view attrType, std::string_view label);
  void createElementStr(Bonuses& bonuses, std::string_view attrType) const;
  void createRangeElementStr(Bonuses& bonuses, std::string_view attrType) const;
  bool isPartOf(std::string_view attrType, const AttrEffect& effect) const;
  using Gifts = std::vector<std::pair<const HeroPrototype*, AttrEffect>>;
  static Gifts listGifts(const Player& player);
  // Returns the hero who gives an effect to the others, or null if the player has it without any hero.
  const HeroPrototype* findGiver(const AttrEffect& effect) const;
  // Returns a text that says whom the effect reaches, or "" if it doesn't reach this hero.
  std::string findScope(std::string_view target) const;

  Player& _player;
  const Hero& _hero;
  std::string _evnType;
  Gifts _gifts;
  std::vector<Row> _rows;
};
