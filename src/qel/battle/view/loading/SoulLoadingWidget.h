#pragma once

#include "qel/utils/loading/LoadingWidget.h"

class BattleGuessSoulWidget;
struct BattleSceneData;

// Fills the time before a battle with the souls that both sides carry. It stays until the player taps, or for
// some seconds after all is loaded.
class SoulLoadingWidget : public LoadingWidget {
 public:
  explicit SoulLoadingWidget(const BattleSceneData& battle);
  ~SoulLoadingWidget() override;

  bool canShowSouls() const;
  void setupView() override;
  // Done once the display is closed; nothing when there are no souls to show.
  Ref<dunmar::Task> buildWaitTask();

 private:
  Ref<BattleGuessSoulWidget> _souls;
};
