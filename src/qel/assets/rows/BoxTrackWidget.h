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
  // In place of the target.
  std::string caption;
  // Where more decides than the progress.
  std::optional<BoxState> state;
};

// A bar with prize boxes, evenly along it; from bronze to gold. A tap claims a box that is ready, and shows what is in
// any other. The node is at least 90 across; more boxes than fit are scrolled. Tests find them as "boxes.box20".
//
//   _track = bindWidget<BoxTrackWidget>("boxes", {.onClaim = [this](size_t step) { claim(step); }});
//   _track->refresh(stars, {{.target = 10, .rewards = small, .isTaken = true}, {.target = 20, .rewards = large}});
class BoxTrackWidget : public BaseWidget {
 public:
  struct Options {
    Callback<void(size_t step)> onClaim;
    // In place of the popup that shows what is inside.
    Callback<void(size_t step)> onPreview;
    // That popup's line, with "${num}".
    std::string previewText;
    // From the bottom up.
    bool isUpright = false;
    // What is counted: stands at the beginning, with the progress.
    std::string picture;
    // The first reward in place of a chest.
    bool showsRewards = false;
  };
  BoxTrackWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // The steps by rising target.
  void refresh(int64_t progress, std::vector<BoxStep> steps);
  BoxState getState(size_t step) const;
  // For guides and bubbles; until the next `refresh`.
  Node* getBox(size_t step) const { return _boxes.at(step); }

 private:
  Vec2 toPlace(float along) const;
  Node* makeLane(float length);
  void addBar(Node* lane, float from, float length);
  void addCounter(Node* lane);
  Ref<Node> createBox(size_t step);
  Ref<Node> createChest(size_t step) const;
  // In steps: 1.5 is half the way from the first box to the second.
  float getWayGone() const;
  void onClickBox(size_t step);

  Options _options;
  int64_t _progress = 0;
  std::vector<BoxStep> _steps;
  std::vector<Node*> _boxes;
};
