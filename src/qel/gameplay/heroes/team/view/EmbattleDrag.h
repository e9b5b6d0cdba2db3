#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleWords.h"
#include "qel/gameplay/heroes/team/view/TeamMatrixWidget.h"

class TeamHeroListWidget;

// Of a touch that began in the list.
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
    // Before a hero from the list takes a place; it may ask the player first. Without it he simply does.
    Callback<void(const std::string& heroId, Callback<void()> place)> confirmPut;
    // After every touch that may have changed the line-up.
    Callback<void()> onEnded;
    // A hero from the list is over a place: who would make room for him, or "".
    Callback<void(const std::string& heroId, const std::string& replacedId)> onHover;
    // A finger that moves flatter than this scrolls the list.
    double steepestScrollDegrees = kSteepestScrollDegrees;
    // Otherwise a hero leaves the board wherever he is dropped beside it.
    bool leavesOnlyToList = false;
  };
  EmbattleDrag(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // Those in sight.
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
    // From the finger to the figure's feet.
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
