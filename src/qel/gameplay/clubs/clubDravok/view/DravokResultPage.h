#pragma once

#include "engine/nodes/Node.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/clubs/clubDravok/model/Gems.h"

class Clip;
class ClubDravokSystem;

// What a pack held: its gems one by one, the reward, then the buttons to reopen it and to go on.
class DravokResultPage : public BaseWidget {
 public:
  struct Options {
    float speed = 1;
    Node::TouchHandler onReopen, onContinue;
    // It has come to rest.
    Callback<void()> onShown;
  };
  DravokResultPage(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // The gems in the order in which they are revealed.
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
