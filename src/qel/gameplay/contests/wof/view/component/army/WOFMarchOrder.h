#pragma once

#include "foundation/Callback.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/gameplay/contests/wof/view/component/army/WOFStartOffPointSelectWidget.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapWidget.h"

class WOFStartOffSelectWidget;

// A march that the player is preparing. Its target is known; the player chooses where it starts, and which team goes.
class WOFMarchOrder : public WOFWidget {
 public:
  struct Options {
    Ref<WOFMapWidget> map;
    // Called when the preparation begins or ends, and when the player chooses another start.
    Callback<void()> onChanged;
  };
  WOFMarchOrder(Node* node, Options options) : WOFWidget(node), _options(std::move(options)) {}

  // Returns false if no team can go there, and tells the player why.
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
