#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleWords.h"
#include "qel/gameplay/heroes/team/view/TeamMatrixWidget.h"

class TeamHeroListWidget;

// What a touch that began in the list of heroes turns out to be.
enum class kTouchType { kUnKnow = 0, kDrag = 1, kScroll = 2 };

// Turns each touch on the list and the boards into a tap, a scroll, or a drag that places, moves, swaps or removes a
// hero. Its node, above all others, carries the dragged figure.
class EmbattleDrag : public BaseWidget {
 public:
  static constexpr double kSteepestScrollDegrees = 18;

  struct Options {
    LineUp* lineUp = nullptr;
    const EmbattleWords* words = nullptr;
    TeamHeroListWidget* list = nullptr;
    HeroFinder findHero;
    Callback<void(const std::string& heroId)> onTapHero;
    // Called before a hero from the list takes a place, so that the mode may ask the player first. The hero takes the
    // place when `place` is called. If `confirmPut` is null, that happens at once.
    Callback<void(const std::string& heroId, Callback<void()> place)> confirmPut;
    // Called after every touch that may have changed the line-up.
    Callback<void()> onEnded;
    // Called when a hero from the list is over a place. `replacedId` is the hero who would make room, or "".
    Callback<void(const std::string& heroId, const std::string& replacedId)> onHover;
    // A finger that moves at most this steeply scrolls the list; a steeper one drags a hero. If the list is too short
    // to scroll, a flat move drags, too.
    double steepestScrollDegrees = kSteepestScrollDegrees;
    // True if a hero leaves the board only when dropped on the list. Otherwise any drop beside the board will do.
    bool leavesOnlyToList = false;
  };
  EmbattleDrag(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // Sets the boards that are in sight.
  void setBoards(std::vector<TeamMatrixWidget*> boards);
  void onListTouch(const std::string& heroId, Node* sender, TouchEventType type);
  void onPlaceTouch(TeamPlace place, Node* sender, TouchEventType type, bool isFix);

  static kTouchType checkTouchType(Vec2 way, double steepestScrollDegrees = kSteepestScrollDegrees);

 private:
  struct Touch {
    std::string heroId;
    std::optional<TeamPlace> begin, hovered;
    kTouchType kind = kTouchType::kUnKnow;
    bool hasMoved = false, isBlocked = false;
    // The way from the finger to the figure's feet.
    Vec2 offset;
  };
  bool isOnBoardInSight(const std::string& heroId) const;
  void moveFromList(Node* sender);
  void endFromList(Vec2 point);
  void dropFromPlace(Vec2 point);
  void createMovingFighter(Vec2 point);
  void follow(Vec2 point);
  void preview();
  std::optional<TeamPlace> checkCollision(Vec2 point) const;
  void playPutDown() const;
  void tell(MoveProblem problem) const;
  void finish();

  Options _options;
  std::vector<TeamMatrixWidget*> _boards;
  std::optional<Touch> _touch;
  Ref<Node> _figure;
};
