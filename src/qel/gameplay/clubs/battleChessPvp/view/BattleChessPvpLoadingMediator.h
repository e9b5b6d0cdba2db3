#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/base/view/QelPopupViewMediator.h"

class BattleChessPvpSystem;
class Text;

// Between a match that is found and its beginning: shows the four players, and connects to the battle server. Opened
// with the match data. The percentages are for show.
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
