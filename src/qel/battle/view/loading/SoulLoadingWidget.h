#pragma once

#include "qel/utils/loading/LoadingWidget.h"

class BattleGuessSoulWidget;
struct BattleSceneData;

// The loading view before a battle that shows the souls of both sides. They stay until the player taps, or for some
// seconds after everything is loaded.
class SoulLoadingWidget : public LoadingWidget {
 public:
  explicit SoulLoadingWidget(const BattleSceneData& battle);
  ~SoulLoadingWidget() override;

  bool canShowSouls() const;
  void setupView() override;
  // Returns a task that ends when the souls are no longer shown, or null if there are none to show.
  Ref<dunmar::Task> buildWaitTask();

 private:
  Ref<BattleGuessSoulWidget> _souls;
};
