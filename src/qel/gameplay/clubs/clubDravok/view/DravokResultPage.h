#pragma once

#include "engine/nodes/Node.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/clubs/clubDravok/model/Gems.h"

class Clip;
class ClubDravokSystem;

// Shows what a pack holds: the gems one by one, then the reward, then the buttons to reopen the pack and to go on.
class DravokResultPage : public BaseWidget {
 public:
  struct Options {
    float speed = 1;
    Node::TouchHandler onReopen, onContinue;
    // Called when everything is shown.
    Callback<void()> onShown;
  };
  DravokResultPage(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // Shows a pack. Its gems are revealed in the order of the list.
  void open(DravokPack pack);
  void close();
  bool isOpen() const { return getView()->isVisible(); }

 protected:
  void userInject() override;

 private:
  Clip* getPart(std::string_view path) const;
  Clip* getGem(size_t index) const;
  void planTimeline();
  void showButtons();
  void buildRewardCells();
  void revealGem(size_t index);

  Inject<ClubDravokSystem> _system{this};
  Options _options;
  Clip* _clip = nullptr;
  Node* _buttons = nullptr;
  DravokPack _pack;
};
