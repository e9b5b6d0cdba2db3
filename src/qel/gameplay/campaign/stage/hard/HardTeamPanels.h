#pragma once

#include <set>

#include "qel/assets/widgets/BaseWidget.h"

class HardStagePoint;
class Text;

// What the hard stage's embattle screen says about the team in sight: its name, its buff, and its special rule, which
// shows by itself the first time and then while its button is held.
class HardTeamPanels : public BaseWidget {
 public:
  struct Options {
    const HardStagePoint* point = nullptr;
  };
  HardTeamPanels(Node* node, const Options& options) : BaseWidget(node), _point(options.point) {}
  static Ref<Node> createWidgetNode();

  // The sun team's name is orange, the moon team's blue.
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
