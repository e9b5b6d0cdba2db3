#pragma once

#include <utility>

#include "qel/assets/style/Colors.h"
#include "qel/base/text/Strings.h"
#include "qel/rules/garageKit/BaseGarageKitSchool.h"

// The label and the colour for the level of a school's skill, from 0.
inline constexpr const char* GarageKitSchoolSkillLvDesc[] = {"0", "I", "II", "III", "IV", "V"};
inline constexpr ColorType GarageKitSchoolSkillLvColor[] = {ColorType::kWhite,  ColorType::kGreen,  ColorType::kBlue,
                                                            ColorType::kPurple, ColorType::kOrange, ColorType::kRed};

// A school's garage kits, with what only the screens need.
class GarageKitSchool : public BaseGarageKitSchool {
 public:
  using BaseGarageKitSchool::BaseGarageKitSchool;

  // Takes over the player's garage kits. Levels that come with the login don't count as a rise.
  void follow(const Value& garageKit, bool isLogin) {
    const int before = getCurrBasicSkillLevel();
    synchronize(garageKit);
    _hasBasicRisen = !isLogin && (_hasBasicRisen || getCurrBasicSkillLevel() > before);
  }

  std::string getSchoolName() const { return Strings::get(getConfig()["Name"].text()); }
  // Returns true once after each rise of the basic skill.
  bool getBasicLvIsUpRightNow() { return std::exchange(_hasBasicRisen, false); }

 private:
  bool _hasBasicRisen = false;
};
