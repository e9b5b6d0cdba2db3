#pragma once

#include <optional>

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/rules/autoChess/BattleChessRules.h"

class BattleChessPvpSystem;
class TopInfoWidget;

// The entrance of battle chess: shows the player's grade and the season, and waits for a match. With {`isReconnect`,
// `resp`: {`matchInfo`}} it leads straight back into the running match.
class BattleChessPvpMainMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;
  void resumeWithData(const Value& data) override;
  void onRemove() override;
  std::string getMusicId() const override { return "Mus_Active_Card_1"; }

 private:
  void onClickBack();
  void bindButtons();
  void reload();
  void greetNewSeason();
  void refreshView();
  void showGrade();
  void showSeason();
  void showMatchButton();
  void showRanking();
  void showLastMatch();

  bool hasRunningMatch() const;
  void onClickMatch();
  void onSecond();
  void confirmMatchOf(const Value& answer);
  void cancel(BattleChessCancelType cancelType, Callback<void()> then = {});
  void setWaited(std::optional<int64_t> seconds);
  void onMatched(const Event& event);
  void onMatchError();
  void openLoading(const Value& match);
  void showResult();

  Inject<BattleChessPvpSystem> _pvpSystem{this};
  TopInfoWidget* _topInfo = nullptr;
  Value _reconnection;
  // How long the player has waited for a match; std::nullopt if the player isn't waiting.
  std::optional<int64_t> _waitedSeconds;
  std::string _shownSeason;
  bool _isLoading = false;
};
