#pragma once

#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

class ButtonWidget;
class RecruitHeroBatchWidget;
class RecruitPool;
class RecruitSystem;
class SystemKeeper;

// The buttons "btn_one" and "btn_many" of one kind of draw, with their prices, the mark "sale", and a text "txt_free"
// with the free draws or the time of the next one. They follow the changes of the player's data.
class DrawButtonsWidget : public BaseWidget {
 public:
  struct Options {
    // The pool for single draws comes first. If there are more than two pools and the player may draw fifty at once,
    // "btn_many" lets the player choose among the others.
    std::vector<RecruitPool*> pools;
    Callback<void(RecruitPool&)> onDraw;
    const char* sound = "Se_Click_Diamond_Draw";
    // True if the player may not draw yet. Then free draws get no red point.
    Callback<bool()> isLocked;
  };
  DrawButtonsWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  RecruitPool& getSingle() const { return *_options.pools[0]; }
  bool offersBatch() const;
  bool isFree() const;
  void showFreeDraws();
  void onClickMany();

  Inject<RecruitSystem> _recruitSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Options _options;
  ButtonWidget* _manyButton = nullptr;
  RecruitHeroBatchWidget* _chooser = nullptr;
  Node* _freeDot = nullptr;
};
