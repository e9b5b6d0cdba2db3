#pragma once

#include <utility>

#include "qel/assets/style/Colors.h"
#include "qel/base/text/Strings.h"
#include "qel/rules/garageKit/BaseGarageKitSchool.h"

// By a skill's level, from 0.
inline constexpr const char* GarageKitSchoolSkillLvDesc[] = {"0", "I", "II", "III", "IV", "V"};
inline constexpr ColorType GarageKitSchoolSkillLvColor[] = {ColorType::kWhite,  ColorType::kGreen,  ColorType::kBlue,
                                                            ColorType::kPurple, ColorType::kOrange, ColorType::kRed};

// A school's garage kits, with what only screens need of them.
class GarageKitSchool : public BaseGarageKitSchool {
 public:
  using BaseGarageKitSchool::BaseGarageKitSchool;

  // What the login brings is no rise.
  void follow(const Value& garageKit, bool isLogin) {
    const int before = getCurrBasicSkillLevel();
    synchronize(garageKit);
    _hasBasicRisen = !isLogin && (_hasBasicRisen || getCurrBasicSkillLevel() > before);
  }

  std::string getSchoolName() const { return Strings::get(getConfig()["Name"].text()); }
  // True once after each rise.
  bool getBasicLvIsUpRightNow() { return std::exchange(_hasBasicRisen, false); }

 private:
  bool _hasBasicRisen = false;
};
