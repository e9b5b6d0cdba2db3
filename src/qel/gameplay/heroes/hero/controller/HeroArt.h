#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/Geometry.h"
#include "foundation/Value.h"

class Clip;
class Node;
class Text;

// What screens show of any hero, owned or not, from the tables alone: `HeroArt::getHeroName(id, quality)`.
class HeroArt {
 public:
  struct HeroName {
    // "Akira +2"
    std::string name;
    Color color;
    int colorIndex = 0;
  };
  // Quality 0 is his base quality. Without an id the name is empty.
  static HeroName getHeroName(std::string_view heroId, int quality = 0);
  static std::string getSchoolShortName(std::string_view schoolId);
  static std::string getHeroSchoolShortName(std::string_view heroId);

  static bool isHero(std::string_view heroId);
  // A heroine.
  static bool isQueen(std::string_view heroId);
  // Empty when there is none.
  static std::string getBattleModelBelongedHeroId(std::string_view modelName);
  static std::string getArtifactIdByHeroId(std::string_view heroId);

  // Heroines have their own marks, rings and name plate.
  static Ref<Node> createHeroQueenMark(std::optional<float> scale = {});
  static Ref<Node> createHeroQueenMarkScal();
  static Ref<Node> createHeroQueenWord();
  static std::string getHeroCircleAnimPath(std::string_view heroId = {});
  static std::string getHeroUpCircleAnimPath(std::string_view heroId = {});
  static std::string getHeroMainNameBgPath(std::string_view heroId = {});
  // Empty for a hero who is no heroine.
  static std::string getQueenHeadEffectPath(std::string_view heroId, int quality = 0);
  // The ring of light under a figure, in place of the last one; gives its middle layer. That of a rise (`isUp`) stands
  // at x, y; the usual one that far from the container's centre.
  static Clip* createHeroOrQueenCircle(Node* container, std::string_view heroId, bool isUp, int zOrder, float x,
                                       float y, const std::vector<int>& tags = {});

  // A red dot at the parent's upper right corner, which the caller shows and hides.
  static Node* createRedPointImg(Node* parent);
  // Centred at its natural size, or wrapped from the upper left when it is wider.
  static Text* autoTextSize(Text* text, float width, std::string_view str);
  static Text* autoLabelSize(Text* label, float width, std::string_view str) { return autoTextSize(label, width, str); }
  // A number pops; `changeFunc` changes it at the right moment.
  static Clip* runNumberChangeAnim(Node* parent, const Callback<void()>& changeFunc = {});
};
