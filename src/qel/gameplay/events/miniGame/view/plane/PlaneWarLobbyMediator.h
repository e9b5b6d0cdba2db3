#pragma once

#include <string>
#include <string_view>

#include "engine/anim/Clip.h"
#include "engine/nodes/Node.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/gameplay/events/miniGame/view/plane/PlaneWarBaseMediator.h"
#include "qel/utils/qelAudio.h"

// Base of the two lobbies, for the event and for the club: the board with plays and scores, and the way from it through
// a run and back.
class PlaneWarLobbyMediator : public PlaneWarBaseMediator {
 protected:
  struct Words {
    std::string_view title, pauseView, resultView;
    // The id that the popups of the pause and of the result get as `activityId`.
    std::string id;
  };
  struct Plays {
    int64_t left, all;
    bool canBuy;
  };

  void enterLobby(const std::string& pointId, Words words);
  void showPlays(const std::string& description, Plays plays);
  // `gathered` is {item id: amount}.
  void showScore(int64_t best, const Value& gathered);
  Node* getBeginButton() const { return _beginButton->getButton(); }

  // These three are called when the server has begun a run from the lobby, has begun another one from the result, and
  // has answered the end of a run.
  void leaveLobbyForRun();
  void onNextRun();
  void onResult(const Event& event);

  virtual void refreshPlays() = 0;
  virtual void refreshScore() = 0;
  virtual void onClickBegin() = 0;
  virtual void onClickAddTimes() = 0;
  virtual void onClickRank() = 0;
  virtual void onClickRule() = 0;
  virtual void onClickReward() = 0;
  virtual bool hasRewardRedPoint() const = 0;
  virtual void requestResult(const Value& endData) = 0;
  virtual int64_t getBestBeforeRun() const = 0;

 private:
  void initNodes();
  void playEntrance();
  void returnToLobby();
  void slideTopBar(float rise);
  void onPause(const Event& event);
  void onGameOver(const Event& event);

  Words _words;
  // These nodes move into the entrance clip.
  Ref<Node> _scoreNode, _timesNode;
  Ref<Text> _description;
  TwoLevelMainButton* _beginButton = nullptr;
  Clip* _entrance = nullptr;
  qelAudio::Handle _music = 0;
  Value _endData;
};
