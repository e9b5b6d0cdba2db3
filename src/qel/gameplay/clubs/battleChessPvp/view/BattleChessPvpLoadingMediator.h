#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/base/view/QelPopupViewMediator.h"

class BattleChessPvpSystem;
class Text;

// The popup between finding a match and its beginning. Shows the four players, and connects to the battle server. Opens
// with the match's data. The percentages are made up, but a person has 100% only when they have joined or the match
// begins.
class BattleChessPvpLoadingMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 protected:
  void onDispose() override;

 private:
  struct Loader {
    std::string rid;
    bool isRobot;
    int percent;
    Text* label;
    bool isLoaded = false;
  };

  void addCell(const Value& info);
  void tick(double seconds);
  void advance(Loader& loader) const;
  void showProgress();
  void onLoadChange(const Event& event);
  void onConnected();
  void onStart();
  void enterMatch();
  void giveUp();
  void onFinished() { close(); }

  Inject<BattleChessPvpSystem> _pvpSystem{this};
  std::vector<Loader> _loaders;
  Ref<ScheduledTask> _timer;
  int _seconds = 0;
  double _gatheredSeconds = 0;
  bool _hasStarted = false, _hasEnteredMatch = false;
};
