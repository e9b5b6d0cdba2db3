#pragma once

#include <optional>
#include <string>
#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

enum class BoxState { kClosed, kReady, kTaken };

struct BoxStep {
  int64_t target = 0;
  Value rewards;
  bool isTaken = false;
  // The text under the box; if empty, it is the target.
  std::string caption;
  // The box's state, if more than `isTaken` and the progress decide on it.
  std::optional<BoxState> state;
};

// A progress bar with prize boxes at even distances, from bronze to gold. A tap claims a box that is ready, and shows
// what is inside any other. The node must measure at least 90 points across the bar. The bar scrolls if not all boxes
// fit. Tests find a box by its target: "boxes.box20".
//
//   _track = bindWidget<BoxTrackWidget>("boxes", {.onClaim = [this](size_t step) { claim(step); }});
//   _track->refresh(stars, {{.target = 10, .rewards = small, .isTaken = true}, {.target = 20, .rewards = large}});
class BoxTrackWidget : public BaseWidget {
 public:
  struct Options {
    Callback<void(size_t step)> onClaim;
    // Called in place of opening the popup that shows what is inside.
    Callback<void(size_t step)> onPreview;
    // The text of the popup that shows what is inside. "${num}" is the box's target.
    std::string previewText;
    // True if the bar runs from the bottom up, not from left to right.
    bool isUpright = false;
    // A picture of what is counted. It stands at the beginning of the bar, with the progress.
    std::string picture;
    // True to show each box as its first reward, not as a chest.
    bool showsRewards = false;
  };
  BoxTrackWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // Shows the progress and the steps, which must be sorted by target.
  void refresh(int64_t progress, std::vector<BoxStep> steps);
  BoxState getState(size_t step) const;
  // Returns a box, for guides and bubbles. It exists until the next `refresh`.
  Node* getBox(size_t step) const { return _boxes.at(step); }

 private:
  Vec2 toPlace(float along) const;
  Node* makeLane(float length);
  void addBar(Node* lane, float from, float length);
  void addCounter(Node* lane);
  Ref<Node> createBox(size_t step);
  Ref<Node> createChest(size_t step) const;
  // Returns the progress in steps: 1.5 is half the way from the first box to the second.
  float getWayGone() const;
  void onClickBox(size_t step);

  Options _options;
  int64_t _progress = 0;
  std::vector<BoxStep> _steps;
  std::vector<Node*> _boxes;
};
