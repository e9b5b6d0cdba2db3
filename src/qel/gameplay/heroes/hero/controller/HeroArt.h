#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/Geometry.h"
#include "foundation/Value.h"

class Clip;
class Node;
class Text;

// What screens show of any hero, owned or not: names, marks and clips. All of it comes from the tables alone.
class HeroArt {
 public:
  struct HeroName {
    // The name with the plus of the quality, such as "Akira +2".
    std::string name;
    Color color;
    int colorIndex = 0;
  };
  // Returns the hero's name at a quality, where 0 stands for the hero's base quality. The name is "" if `heroId` is "".
  static HeroName getHeroName(std::string_view heroId, int quality = 0);
  static std::string getSchoolShortName(std::string_view schoolId);
  static std::string getHeroSchoolShortName(std::string_view heroId);

  static bool isHero(std::string_view heroId);
  // True if the hero is a heroine.
  static bool isQueen(std::string_view heroId);
  // Returns the hero to whom the battle model belongs, or "" if there is none.
  static std::string getBattleModelBelongedHeroId(std::string_view modelName);
  // Returns the hero's artifact, or "" if there is none.
  static std::string getArtifactIdByHeroId(std::string_view heroId);

  // Heroines have their own marks, rings and name plate.
  static Ref<Node> createHeroQueenMark(std::optional<float> scale = {});
  static Ref<Node> createHeroQueenMarkScal();
  static Ref<Node> createHeroQueenWord();
  static std::string getHeroCircleAnimPath(std::string_view heroId = {});
  static std::string getHeroUpCircleAnimPath(std::string_view heroId = {});
  static std::string getHeroMainNameBgPath(std::string_view heroId = {});
  // Returns "" for a hero who isn't a heroine.
  static std::string getQueenHeadEffectPath(std::string_view heroId, int quality = 0);
  // Puts the ring of light under a figure, in place of the container's last ring, and returns the clip of its middle
  // layer. With `isUp`, x and y are the ring's place in the container; otherwise they are its distance from the
  // container's centre.
  static Clip* createHeroOrQueenCircle(Node* container, std::string_view heroId, bool isUp, int zOrder, float x,
                                       float y, const std::vector<int>& tags = {});

  // Adds a red dot at the parent's upper right corner and returns it. The caller shows and hides it.
  static Node* createRedPointImg(Node* parent);
  // Sets the text: centred in one line, or wrapped and aligned to the upper left if it is wider than `width`.
  static Text* autoTextSize(Text* text, float width, std::string_view str);
  static Text* autoLabelSize(Text* label, float width, std::string_view str) { return autoTextSize(label, width, str); }
  // Plays the clip of a changing number on `parent`. `changeFunc` is called at the moment when the number should
  // change.
  static Clip* runNumberChangeAnim(Node* parent, const Callback<void()>& changeFunc = {});
};
