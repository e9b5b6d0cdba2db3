#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class DevelopSystem;
class GarageKitLayerList;
class GarageKitSchool;
class GarageKitSchoolSkill;
class GarageKitSystem;
class LuaTableView;

// The garage kits of one school. Opened with {`schoolId`}. On the left are its layers; on the right its two skills and
// what all schools give, or the kits in the bag.
class GarageKitShowListMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  enum class kRightTab { totalAttr = 1, gkBag };

  void setupRightPanel();
  void refreshView();
  void refreshRightPanel();
  void showSkillSlot(Node* slot, const GarageKitSchoolSkill& skill);
  void showSkills();
  void showTotals();
  void fillBagRow(Node* row, int index);
  void showSkillDetail(const GarageKitSchoolSkill& skill);
  void playLevelUp(const char* slotPath);

  void onClickBasicIcon();
  void onClickSpecialIcon();
  void onClickSpecialSlot();
  void onClickRule();
  void onClickBesideDetail() { child("detail")->setVisible(false); }
  void onSpecialSkillRisen();

  Inject<DevelopSystem> _developSystem{this};
  Inject<GarageKitSystem> _garageKitSystem{this};
  std::string _schoolId;
  GarageKitSchool* _school = nullptr;
  kRightTab _tab = kRightTab::totalAttr;
  GarageKitLayerList* _layers = nullptr;
  LuaTableView* _bagGrid = nullptr;
  std::vector<std::string> _entryIds;
};
