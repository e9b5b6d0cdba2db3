#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/heroes/team/view/EmbattleHero.h"
#include "qel/gameplay/heroes/team/view/LineUp.h"

struct BoardLook {
  // The text on the board, or "".
  std::string title;
  // If it is 0, figures stand on the rows of a battlefield. Otherwise heads lie in numbered slots, this many side by
  // side.
  int slotColumns = 0;
  // True for a rival's board, which has its front row at the left.
  bool isMirrored = false;
};

// One board of a line-up: its positions ("pos_1"...) and substitutes' seats ("seat_1"...). It changes nothing by
// itself, but reports touches on its places to `onTouch`. Its node takes the size that the board needs.
class TeamMatrixWidget : public BaseWidget {
 public:
  // `isFix` is true if the finger is on the figure, and false if it is on the ground below the figure or on a head in a
  // slot.
  using PlaceTouch = Callback<void(TeamPlace place, Node* sender, TouchEventType type, bool isFix)>;
  struct Options {
    int board = 0;
    BoardRules rules;
    BoardLook look;
    HeroFinder findHero;
    PlaceTouch onTouch;
  };
  TeamMatrixWidget(Node* node, Options options);

  int getTeamIndex() const { return _options.board; }
  // Shows who stands where. Heroes who change places glide there. The hero at `lifted` is hidden while the player drags
  // them.
  void show(const LineUp& lineUp, std::optional<TeamPlace> lifted = {});
  void markPlace(std::optional<TeamPlace> hovered);
  std::optional<TeamPlace> checkCollision(Vec2 worldPoint) const;

  // Returns the hero's figure on its ring, with the feet at the origin.
  static Ref<Node> createFighter(const EmbattleHero& hero, bool isMirrored = false);

 protected:
  void userInject() override;

 private:
  struct Spot {
    TeamPlace place;
    Node* tile;
    std::string heroId;
    Ref<Node> piece;
  };
  bool isField() const { return _options.look.slotColumns == 0; }
  void layOutField();
  void layOutSlots();
  void addSpot(TeamPlace place, Vec2 position);
  void addTitle();
  Ref<Node> createPiece(const EmbattleHero& hero) const;
  void standOn(Spot& spot, Ref<Node> piece);

  Options _options;
  Ref<Node> _parts;
  std::vector<Spot> _spots;
};
