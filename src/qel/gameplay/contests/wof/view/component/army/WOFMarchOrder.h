#pragma once

#include "foundation/Callback.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/gameplay/contests/wof/view/component/army/WOFStartOffPointSelectWidget.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapWidget.h"

class WOFStartOffSelectWidget;

// A march that the player is preparing: he knows where to, and chooses from where and who.
class WOFMarchOrder : public WOFWidget {
 public:
  struct Options {
    Ref<WOFMapWidget> map;
    // It began, or it is over.
    Callback<void()> onChanged;
  };
  WOFMarchOrder(Node* node, Options options) : WOFWidget(node), _options(std::move(options)) {}

  // Gives false when no team can go there; the player is told why.
  bool begin(StartOffType type, WOFCell target);
  void end();
  bool isOpen() const;
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  std::string getRefusal(StartOffType type, WOFCell target, const std::vector<WOFCell>& sources) const;
  void chooseTeam(WOFStartOffPlan plan);
  void confirm(WOFStartOffPlan plan, int teamIndex);

  Options _options;
  WOFStartOffSelectWidget* _teams = nullptr;
  WOFStartOffPointSelectWidget* _sources = nullptr;
};
