#pragma once

#include <set>

#include "qel/assets/widgets/BaseWidget.h"

class HardStagePoint;
class Text;

// What the hard stage's line-up screen says about the shown team: its name, its buff and its special rule. The rule
// appears by itself when the screen first shows the team, and later while the player holds its button.
class HardTeamPanels : public BaseWidget {
 public:
  struct Options {
    const HardStagePoint* point = nullptr;
  };
  HardTeamPanels(Node* node, const Options& options) : BaseWidget(node), _point(options.point) {}
  static Ref<Node> createWidgetNode();

  // Colours a label orange for team 1, the sun team, or blue for team 2, the moon team.
  static void setHardTextStyle(Text* label, int teamIndex);
  void showTeam(int teamIndex, bool pointsAtBuff);

 protected:
  void userInject() override;

 private:
  std::string_view getRuleKey() const;
  void showTitle();
  void fillSpecialRulePanel();
  void showSpecialRuleAnim();
  void hideSpecialRulePanel();
  void onClickSpRule(Node*, TouchEventType type);

  const HardStagePoint* _point;
  int _teamIndex = 1;
  std::set<int> _teamsWithRuleShown;
};
